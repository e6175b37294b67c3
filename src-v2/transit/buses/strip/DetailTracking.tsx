import { View } from 'react-native';
import Animated, { LinearTransition } from 'react-native-reanimated';
import { Button } from '@/design/button/Button';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { PreDestinationBanner } from './PreDestinationBanner';
import { stripTexts as texts } from './strip-texts';
import { type StopRowLook, TransitStopRow } from './TransitStopRow';
import { StopDot, type StripMode, TrackRow, VehicleDot } from './track-parts';

const ROW_SPRING = LinearTransition.springify().damping(200).stiffness(340).mass(1);

/** A route's stops and the places in them that matter. -1 stands for none. */
export interface DetailContent extends StopRowLook {
  routeStops: readonly { stopName: string; stopCode?: string }[];
  currentLocationStopIndex: number;
  boardingStopIndex: number;
  /** The stop before the destination. */
  approachingDestinationStopIndex: number;
  finalDestinationStopIndex: number;
  noOfStops?: number;
  /** When the vehicle reaches a stop, by the stop's index. */
  stopEtaByIndex?: Readonly<Record<number, string | undefined>>;
}

export interface DetailTrackingProps extends DetailContent {
  mode?: StripMode;
  /** The bell rings only while the list can be seen. */
  isSheetOpen?: boolean;
  onViewLessPress?(): void;
  /** Tells how far down the vehicle is, so that the list's owner can scroll to it. */
  onCurrentStopLayout?(y: number): void;
}

/** Every stop of a route, with the vehicle at its place. The list doesn't scroll by itself. */
export function DetailTracking(props: DetailTrackingProps) {
  const {
    routeStops,
    mode = 'Bus',
    isSheetOpen = true,
    stopEtaByIndex,
    onViewLessPress,
    onCurrentStopLayout,
    ...look
  } = props;
  const {
    currentLocationStopIndex: current,
    boardingStopIndex: boarding,
    finalDestinationStopIndex: final,
  } = props;
  const theme = useTheme();
  const t = useTranslate();
  /** The track from a stop to the next: coloured for the way that is still to go. */
  const trackAfter = (index: number) => {
    if (index < 0 || index >= routeStops.length - 1) return undefined;
    return current >= 0 && index >= current && index < final ? theme.info : theme.line;
  };
  const markOf = (index: number) => {
    if (index === current) return <VehicleDot mode={mode} />;
    if (index === final) return <StopDot isLarge color={theme.success} />;
    return index === boarding ? <StopDot isLarge color={theme.text} /> : <StopDot />;
  };

  return (
    <View testID="detail-tracking">
      {routeStops.map((stop, index) => {
        const isPreDestination = index === props.approachingDestinationStopIndex && index !== final;
        return (
          <Animated.View
            // biome-ignore lint/suspicious/noArrayIndexKey: a circular route calls at a stop twice
            key={`${stop.stopCode}-${index}`}
            layout={ROW_SPRING}
            onLayout={event => index === current && onCurrentStopLayout?.(event.nativeEvent.layout.y)}
          >
            <TrackRow mark={markOf(index)} above={trackAfter(index - 1)} below={trackAfter(index)}>
              <TransitStopRow
                {...look}
                stop={stop}
                isCurrent={index === current}
                isBoarded={index === boarding}
                isPreDestination={isPreDestination}
                isDestination={index === final}
                etaTime={stopEtaByIndex?.[index]}
              />
            </TrackRow>
            {isPreDestination && (
              <TrackRow above={trackAfter(index)} below={trackAfter(index)}>
                <PreDestinationBanner
                  mode={mode}
                  message={t(texts.GetReadyAfterThisStop)}
                  isCurrent={isSheetOpen && index === current}
                  hasCrossedPreDestination={current > index}
                />
              </TrackRow>
            )}
          </Animated.View>
        );
      })}
      {onViewLessPress && (
        <Button
          type="link"
          size="md"
          testID="detail-tracking-view-less"
          textKey={texts.ViewFewerStops}
          onPress={onViewLessPress}
        />
      )}
    </View>
  );
}
