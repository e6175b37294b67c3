/*
 * Draws the row that floats over the map: a back button, the card with both ends of the trip, and
 * a preferences button where there are preferences. It keeps no state of its own, and presses
 * leave as actions through mpDispatch. MapButton is exported so that other controls on the map
 * look and behave alike.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import type { JourneyDispatch } from '../../journey/changes/journey-action';
import type { JourneyEnds } from '../../journey/journey-search';
import { planningTexts as texts } from '../../journey/planning-texts';
import { preferenceTexts } from '../../preferences/preference-texts';
import { SourceDestinationCard, type SourceDestinationCardProps } from './SourceDestinationCard';

/**
 * Exported because JourneyFrame adds it to the top inset to find where the header ends. Here it is
 * only a minimum height, so a row that grows taller reaches below that line.
 */
export const HEADER_HEIGHT = 44;

interface MapButtonProps {
  testID: string;
  /**
   * Read out by screen readers; it is needed because the children are typically a bare icon.
   */
  labelKey: TextKey;
  onPress(): void;
  children: ReactNode;
}

/**
 * The testID also serves as the name of the press event, so renaming it changes what is logged.
 */
export function MapButton({ testID, labelKey, onPress, children }: MapButtonProps) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="button"
      accessibilityLabel={t(labelKey)}
      onPress={onPress}
      style={[theme.style('w-11 h-11 items-center justify-center rounded-full bg-surface'), floatingShadow]}
    >
      {children}
    </Pressable>
  );
}

/** What a ride costs and how long it takes. */
export type RideSums = Pick<SourceDestinationCardProps, 'showFare' | 'fare' | 'time'>;

interface JourneyHeaderProps {
  ends: JourneyEnds;
  /**
   * Left out when there is no single ride to sum up; spreading undefined then adds no props to the
   * card.
   */
  sums?: RideSums;
  hasPreferences: boolean;
  mpDispatch: JourneyDispatch;
}

/** Floats over the map: the way back, from where to where, and the rider's transit preferences. */
export function JourneyHeader({ ends, sums, hasPreferences, mpDispatch }: JourneyHeaderProps) {
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  // The row itself takes no touches, only its children do, so the map can still be dragged through
  // the gaps between them.
  return (
    <View
      pointerEvents="box-none"
      style={[theme.style('absolute left-4 right-4 flex-row gap-2'), { top, minHeight: HEADER_HEIGHT }]}
    >
      <MapButton
        testID="journey-back"
        labelKey={texts.GoBackToPreviousScreen}
        onPress={() => mpDispatch({ type: 'GO_BACK' })}
      >
        <LineIcon name="arrow-left" size={20} />
      </MapButton>
      <SourceDestinationCard
        source={ends.source?.title}
        destination={ends.destination?.title}
        {...sums}
        onPress={() => mpDispatch({ type: 'GO_BACK_TO_SEARCH' })}
      />
      {hasPreferences && (
        <MapButton
          testID="journey-preferences"
          labelKey={preferenceTexts.EditTransitPreferences}
          onPress={() => mpDispatch({ type: 'MORE_OPTIONS' })}
        >
          <LineIcon name="sliders" size={20} />
        </MapButton>
      )}
    </View>
  );
}
