/*
 * Shows which bus is selected and where it goes, with at most one button beside it. Values come
 * from the selected option and the model, and each missing value has its own fallback: a shimmer
 * for the name, a shorter second line, or no button. Pressing the name and pressing the button
 * lead to separate callbacks, and what the button says follows from the model alone.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { BesideAction } from '@/design/layout/BesideAction';
import { Shimmer } from '@/design/loading/Shimmer';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { BuyTicketsButton } from '../../../booking/journey/BuyTicketsButton';
import { buildBusHeaderActionHint } from '../../../buses/strip/spoken-labels';
import { trackingTexts as texts } from '../../../buses/tracking-texts';
import { screenTexts } from '../../../live/screen-texts';
import { ModeTile } from '../../../modes/ModeIcon';
import { removeWordBuses } from '../../../modes/tier-names';
import type { BusTrackingModel } from '../../model/derive-tracking';
import type { BusStopOption } from '../../model/records';

interface RouteHeadingProps {
  model: BusTrackingModel;
  selected?: BusStopOption;
  onRoutePress(): void;
  onBookTicket(): void;
}

/**
 * The order decides: a pass wins over a booking, and only a rider with neither gets to the last
 * choice. A `PostBooking` rider on a pass therefore reads `ActivatePass`, not `ShowTicket`.
 */
function actionOf({ trackingMode, isOnPass, fromJourneyInfoScreen }: BusTrackingModel) {
  if (isOnPass) return { action: 'show', textKey: screenTexts.ActivatePass } as const;
  if (trackingMode === 'PostBooking') return { action: 'show', textKey: texts.ShowTicket } as const;
  return fromJourneyInfoScreen
    ? ({ action: 'switch', textKey: texts.TakeThisBus } as const)
    : ({ action: 'buy', textKey: texts.BuyTicket } as const);
}

/** The selected bus's number and direction, and the one thing to do with it. */
export function RouteHeading({ model, selected, onRoutePress, onBookTicket }: RouteHeadingProps) {
  const theme = useTheme();
  const t = useTranslate();
  const routeName = selected?.routeShortName ?? model.routeShortName;
  // The vehicle's tag takes the place of the tier name when there is one. `??` falls back on null
  // or undefined only, so an empty tag would stay and then be dropped from the second line.
  const serviceTier = model.vehicleTagNumber ?? removeWordBuses(selected?.serviceTierFullName);
  // Undefined while the stop list is empty. The heading then can't be pressed, has no chevron, and
  // leaves the direction out of its second line.
  const towards = model.selectedBusRouteStops.at(-1)?.stopName;
  const { action, textKey } = actionOf(model);
  // Showing a ticket or pass needs a journey to show it for, while buying and switching need a
  // selected bus.
  const canAct = action === 'show' ? !!model.journeyId : !!selected;

  // `isWithoutTicket` comes before whatever `actionOf` chose. The other button calls
  // `onBookTicket` for show, switch and buy alike, without telling it which one the rider saw.
  // When the action can't be done yet, `button` is false and nothing is drawn.
  const button = model.isWithoutTicket ? (
    <BuyTicketsButton journeyId={model.journeyId} size="md" style={theme.style('self-stretch')} />
  ) : (
    canAct && (
      <Button
        size="md"
        style={theme.style('self-stretch')}
        testID="book-ticket-button"
        textKey={textKey}
        accessibilityHint={
          model.isOnPass
            ? undefined
            : buildBusHeaderActionHint({ action, routeName, serviceTier, switchTarget: routeName })
        }
        onPress={onBookTicket}
      />
    )
  );

  // Empty parts are filtered out before the join, so a bus with a tier but no known direction
  // shows just the tier, without a stray dot.
  return (
    <BesideAction action={button}>
      <ScalePressable
        testID="bus-route-name"
        disabled={!towards}
        onPress={onRoutePress}
        style={theme.style('flex-row items-center gap-2.5')}
      >
        <ModeTile type="bus" size={44} />
        <View style={theme.style('flex-1')}>
          <View style={theme.style('flex-row items-center gap-1')}>
            {routeName ? (
              <Text
                textWithoutTranslation={routeName}
                type="title-3"
                numberOfLines={1}
                style={theme.style('shrink')}
              />
            ) : (
              <Shimmer width={80} height={24} />
            )}
            {!!towards && <LineIcon name="chevron-right" size={16} color={theme.muted} />}
          </View>
          <Text
            textWithoutTranslation={[towards && t(texts.BusTowards, [towards]), serviceTier]
              .filter(Boolean)
              .join(' · ')}
            type="body-4"
            tone="muted"
            numberOfLines={1}
          />
        </View>
      </ScalePressable>
    </BesideAction>
  );
}
