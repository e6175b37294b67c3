/*
 * Warns that a bus will be missed and lets the rider change to another route that serves the same
 * stops. The routes are asked for when the pop-up opens, and the reachable buses are worked out
 * from the answer on each render. Without a selection the plain warning is shown with those buses
 * as its children; choosing one swaps it for a sheet where the choice can be changed and
 * confirmed. The selection is kept as a bus number and looked up in the current list each time.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import type { AvailableRoute } from '@/api/entities/transit/transit-routes';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import { serverNow } from '@/app/time/each-second';
import { Button } from '@/design/button/Button';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { tellFailure } from '@/design/toast/tell-failure';
import { useTranslate } from '@/i18n/translate';
import { useMultimodalRouteAvailabilityPostMutation } from '../../endpoints/network-endpoints';
import { getOrder } from '../../legs/leg-order';
import { journeyActionsFor } from '../../live/engine/journey-actions';
import { minutesText } from '../../live/engine/props/live-words';
import { ModeTile } from '../../modes/ModeIcon';
import { departureOf, minutesUntil } from '../../network/departure-times';
import { useAsyncAction } from '../sheets/MultimodalConfirmationModal';
import { PopUpModalConfig } from '../sheets/PopUpModalConfig';
import type { WillMissProps } from './popup-rules';
import { popupTexts as texts } from './popup-texts';
import { WillMissModal } from './WillMissModal';

/**
 * Limits both the list under the warning and the choices in the sheet, as they share the same
 * array.
 */
const SHOWN_BUSES = 3;

interface OtherBus {
  busNumber: string;
  /**
   * Minutes from now until the bus departs, not until the rider gets to the stop.
   */
  minutes: number;
  /**
   * The whole route is kept because confirming the switch needs it, not just the number.
   */
  route: AvailableRoute;
}

/** Of each other route, the first bus that the rider can reach. */
function otherBusesOf(
  routes: readonly AvailableRoute[],
  { currentBusNumber, minutesToStop }: WillMissProps,
): OtherBus[] {
  // Read once, so that all routes are measured against the same moment and the sort compares like
  // with like.
  const now = serverNow();
  return routes
    .flatMap(route => {
      // The timings are in seconds and are turned into milliseconds first. The bus must leave
      // strictly later than the rider arrives: with 6 minutes to the stop, departures in 4, 6 and
      // 11 minutes give the one in 11. The search takes the first match in the order the timings
      // come in.
      const time = route.routeTimings
        .map(seconds => departureOf(seconds * 1000, now))
        .find(each => minutesUntil(each, now) > minutesToStop);
      // An empty array makes flatMap leave the route out, either because no departure can be
      // reached or because it is the bus about to be missed. Sorting before the cut keeps the
      // soonest ones.
      return time === undefined || route.routeShortName === currentBusNumber
        ? []
        : { busNumber: route.routeShortName, minutes: minutesUntil(time, now), route };
    })
    .sort((a, b) => a.minutes - b.minutes)
    .slice(0, SHOWN_BUSES);
}

/**
 * Pressing Switch here only selects the bus and opens the confirming sheet; nothing about the
 * journey changes yet.
 */
function BusItem({
  busNumber,
  minutes,
  onSwitchPress,
}: OtherBus & { onSwitchPress(busNumber: string): void }) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-3 px-4 py-1 rounded-2xl bg-surface')}>
      <Text textWithoutTranslation={busNumber} type="callout" />
      <Text
        textWithoutTranslation={minutesText(minutes)}
        type="body-1"
        tone="success"
        style={theme.style('flex-1')}
      />
      <Button
        type="link"
        size="md"
        testID="switch-bus-button"
        textKey={texts.Switch}
        onPress={() => onSwitchPress(busNumber)}
      />
    </View>
  );
}

/**
 * Acts as one radio button of the group in SwitchBusContent. It holds no state: the selected look
 * and the checked state both come from isSelected.
 */
function BusSelectorItem({
  busNumber,
  isSelected,
  onChangeBusPress,
}: {
  busNumber: string;
  isSelected: boolean;
  onChangeBusPress(busNumber: string): void;
}) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <Pressable
      eventName="select-bus-button"
      eventProps={{ busNumber }}
      accessibilityRole="radio"
      aria-checked={isSelected}
      accessibilityLabel={t(texts.SelectBusNumber, [busNumber])}
      onPress={() => onChangeBusPress(busNumber)}
      style={theme.style('h-11 justify-center px-4 rounded-full', isSelected ? 'bg-inverse' : 'bg-surface')}
    >
      <Text textWithoutTranslation={busNumber} type="callout-2" tone={isSelected ? 'onInverse' : 'text'} />
    </Pressable>
  );
}

interface SwitchBusContentProps {
  nextBusesList: readonly OtherBus[];
  selectedBusNumber: string;
  onChangeBusPress(busNumber: string): void;
  /**
   * Must return a promise that lasts as long as the switch does, since the button's loading state
   * is tied to it.
   */
  onConfirmBusPress(): Promise<void>;
}

function SwitchBusContent({
  nextBusesList,
  selectedBusNumber,
  onChangeBusPress,
  onConfirmBusPress,
}: SwitchBusContentProps) {
  const theme = useTheme();
  // Wraps the confirmation so that the button can show that it is under way.
  const { execute, isLoading } = useAsyncAction(onConfirmBusPress);
  return (
    <>
      <View accessibilityRole="radiogroup" style={theme.style('flex-row flex-wrap justify-center gap-2')}>
        {nextBusesList.map(({ busNumber }) => (
          <BusSelectorItem
            key={busNumber}
            busNumber={busNumber}
            isSelected={busNumber === selectedBusNumber}
            onChangeBusPress={onChangeBusPress}
          />
        ))}
      </View>
      <Button
        testID="confirm-this-bus-button"
        textKey={texts.ConfirmThisBus}
        isLoading={isLoading}
        onPress={execute}
      />
    </>
  );
}

/** The warning for a leg that other buses serve too. */
export function UserWillMissBusStatusModal(props: WillMissProps) {
  const { journeyId, legOrder, stopCodes, minutesToStop, onClosePress } = props;
  const t = useTranslate();
  const theme = useTheme();
  const [ask, { data, error }] = useMultimodalRouteAvailabilityPostMutation();
  // As an effect event it reads the latest props without being a dependency. The returned promise
  // is ignored, because the answer and the error are read from the mutation's own state. The leg's
  // order is converted for the request, while switchBusRoute below takes it unconverted.
  const load = useEffectEvent(
    () => void ask({ body: { ...stopCodes, onlyLive: false, journeyId, legOrder: getOrder(legOrder) } }),
  );
  // Asks once on mount; new props alone don't send another request.
  useEffect(() => load(), []);
  // Uses the same request for the retry, so a repeated attempt goes out with the props of that
  // moment.
  useRetryUnanswered(error, () => load());
  const [selectedBusNumber, setSelectedBusNumber] = useState<string>();
  // Before the answer, or after a failure, the list is empty and the pop-up is just the plain
  // warning.
  const buses = otherBusesOf(data?.availableRoutes ?? [], props);
  // Looked up by number because the bus objects are made anew on each render. If the chosen bus
  // drops out of the list, say because it can no longer be reached, nothing is found and the
  // warning comes back.
  const selected = buses.find(({ busNumber }) => busNumber === selectedBusNumber);

  if (!selected) {
    return (
      <WillMissModal {...props}>
        {buses.length > 0 && <Text textKey={texts.OtherBusesOnTheWay} type="callout-2" />}
        {buses.map(bus => (
          <BusItem key={bus.busNumber} {...bus} onSwitchPress={setSelectedBusNumber} />
        ))}
      </WillMissModal>
    );
  }
  // Closes the pop-up only when the switch reports success. Otherwise a message is shown and the
  // sheet stays, with the selection kept for another try.
  const confirm = async () => {
    if (await journeyActionsFor(journeyId).switchBusRoute(legOrder, selected.route)) onClosePress();
    else tellFailure('UnabletoperformtheactionPleasetryagain');
  };
  // The wait at the stop is the bus's minutes less the rider's: a bus in 11 minutes and a walk of
  // 6 leave 5. It can't be zero or less, as otherBusesOf lets through only buses that leave after
  // the rider arrives.
  return (
    <PopUpModalConfig
      isNotice
      testID="popup-switch-bus"
      picture={
        <View style={theme.style('self-center p-2 rounded-3xl bg-surface')}>
          <ModeTile type="bus" size={56} />
        </View>
      }
      title={t(texts.BusIsMinutesAway, [selected.busNumber, selected.minutes])}
      message={t(texts.YouWillReachMinsBeforeTheBus, [selected.minutes - minutesToStop])}
      onClosePress={onClosePress}
    >
      <SwitchBusContent
        nextBusesList={buses}
        selectedBusNumber={selected.busNumber}
        onChangeBusPress={setSelectedBusNumber}
        onConfirmBusPress={confirm}
      />
    </PopUpModalConfig>
  );
}
