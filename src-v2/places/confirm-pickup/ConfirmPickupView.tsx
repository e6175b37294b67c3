/*
 * Lays out the panel in which a pickup or drop is confirmed. It keeps no state of its own: the
 * place, the pin's state and the flags come in as props, and each press goes back out through a
 * callback. From them the view works out whether the place has gates and whether it is unserved,
 * and these two decide which hint, list, warning and button label appear. The footer then turns
 * the pin's state into either a retry or a confirm button.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { RiderPreference } from '@/app/rider/rider-record';
import type { LatLong, LocationObject, PickupGate } from '@/app/session/places';
import { OpeningText } from '@/design/accessibility/OpeningText';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { PinnedAddress } from '../pin/PinnedAddress';
import type { PinState } from '../pin/use-place-under-pin';
import { FarPickup } from './FarPickup';
import { GateList } from './GateList';
import { PickupPreferenceList } from './PickupPreferenceList';
import { SpecialPickUpZoneInfo } from './SpecialPickUpZoneInfo';

interface ConfirmPickupViewProps {
  isPickup: boolean;
  /** Where the ride goes from this pickup. */
  destination?: string;
  /**
   * Null while no place is known; the confirm button is disabled then.
   */
  place: LocationObject | null;
  /**
   * Confirming needs 'ready'. While 'moving' the button is disabled without a loader, 'resolving'
   * shows the loader, and 'failed' swaps the button for a retry.
   */
  state: PinState;
  /** The rider has confirmed the place, and the app checks whether the trip leaves its city. */
  isConfirming: boolean;
  /** Pickup and destination are the same. */
  isRideless: boolean;
  /** The rider's usual pickup around here. */
  preference?: RiderPreference;
  /**
   * Left out while the place is unserved, so that it doesn't compete with the warning.
   */
  note?: ReactNode;
  /**
   * Ends the pin's following of the rider, as choosing a gate does.
   */
  onSelectPreferenceLocation(point: LatLong): void;
  onChooseGate(gate: PickupGate): void;
  /**
   * Unlike the two choices above, this makes the pin follow the rider again from the given
   * position.
   */
  onPickUpHere(here: LatLong): void;
  onConfirm(): void;
  onRetry(): void;
}

/**
 * The {0} is filled from the `args` of the text, here with the destination's name.
 */
const texts = defineTexts({
  ChooseAGateOrSpot: 'Choose a gate, or move the map to your spot.',
  RideGoesTo: 'To {0}',
});

/** Opens the explanation of pickup gates. An open zone also has pickup points away from them. */
function ZoneHint({ isOpen }: { isOpen: boolean }) {
  const theme = useTheme();
  // The sheet is reached through a shared ref, and the optional call makes a press do nothing
  // while no sheet is attached to it.
  const { specialPickUpInfoBottomSheetModalRef } = useRefsContext();
  return (
    <Pressable
      testID="special-zone-info"
      eventName="special-zone-info"
      accessibilityRole="button"
      hitSlop={8}
      onPress={() => specialPickUpInfoBottomSheetModalRef.current?.present()}
      style={theme.style('flex-row items-center gap-1.5')}
    >
      <Text
        textKey={isOpen ? texts.ChooseAGateOrSpot : 'ChooseAGate'}
        type="body"
        tone="muted"
        style={theme.style('shrink')}
      />
      <LineIcon name="alert" size={16} color={theme.muted} />
    </Pressable>
  );
}

function ConfirmPickupFooter(props: ConfirmPickupViewProps & { isUnserved: boolean }) {
  // The view passes `isUnserved` in rather than having it worked out again here, so the button
  // label and the warning above it can't disagree.
  const { isPickup, place, state, isConfirming, isRideless, isUnserved, onConfirm, onRetry } = props;
  // An unserved place only changes the label: the button stays enabled and still calls
  // `onConfirm`. A trip whose ends are the same does disable it.
  return state === 'failed' ? (
    <Button testID="retry-pin" textKey="Retry" onPress={onRetry} />
  ) : (
    <Button
      testID="confirm-pickup"
      textKey={isUnserved ? 'ChooseAnotherPlace' : isPickup ? 'ConfirmPickup' : 'ConfirmDrop'}
      isLoading={isConfirming || state === 'resolving'}
      disabled={state !== 'ready' || !place || isRideless}
      onPress={onConfirm}
    />
  );
}

export function ConfirmPickupView(props: ConfirmPickupViewProps) {
  const theme = useTheme();
  const { isPickup, destination, place, state, isRideless, onChooseGate } = props;
  const { preference, note, onSelectPreferenceLocation } = props;
  const { bottom } = useSafeAreaInsets();
  // No place, a place outside any zone and a zone without gates all give an empty list, and so the
  // plain hint to move the map. With one gate or more, the gate list appears and the usual pickup
  // gives way to the pinned address.
  const gates = place?.specialLocation?.gatesInfo ?? [];
  // Compared with false on purpose: a place whose `serviceable` is undefined isn't reported as
  // unserved. Requiring 'ready' keeps the warning from showing for the previous place while the
  // pin moves or a new one is looked up.
  const isUnserved = state === 'ready' && place?.serviceable === false;
  // The preference list takes the place of the address card, but after a failed lookup the card
  // returns, as it also receives the state. The distance notice is hidden while resolving or
  // failed, when `place` may not match the pin. If a place is both unserved and the same as the
  // other end, only the unserved warning is shown.
  return (
    <View style={[theme.style('px-5 pt-5 gap-3'), { paddingBottom: bottom }]}>
      <View>
        <OpeningText
          textKey={isPickup ? 'ConfirmYourPickup' : 'ConfirmYourDrop'}
          type="title-3"
          accessibilityRole="header"
          level={1}
        />
        {!!destination && (
          <Text
            testID="pickup-destination"
            textKey={texts.RideGoesTo}
            args={[destination]}
            type="subhead-3"
            numberOfLines={1}
          />
        )}
        {gates.length > 0 ? (
          <ZoneHint isOpen={place?.specialLocation?.locationType === 'Open'} />
        ) : (
          <Text textKey="MoveTheMap" type="body" tone="muted" />
        )}
      </View>
      {gates.length > 0 && <GateList gates={gates} chosenId={place?.gateInfo?.id} onChoose={onChooseGate} />}
      {preference && place && gates.length === 0 && state !== 'failed' ? (
        <PickupPreferenceList
          preference={preference}
          place={place}
          onSelectPreferenceLocation={onSelectPreferenceLocation}
        />
      ) : (
        <View
          accessibilityLiveRegion="polite"
          // As high without a place as with one: on phones, a sheet that grows takes
          // the map out of the rider's hand.
          style={theme.style(
            'flex-row items-center gap-3 p-4 min-h-19 rounded-2xl bg-page border border-line',
          )}
        >
          <LineIcon name="pin" color={isPickup ? theme.success : theme.text} />
          <PinnedAddress place={place} state={state} />
        </View>
      )}
      {isPickup && (state === 'ready' || state === 'moving') && place && (
        <FarPickup place={place} onPickUpHere={props.onPickUpHere} />
      )}
      {!isUnserved && note}
      {(isUnserved || isRideless) && (
        <Text textKey={isUnserved ? 'PlaceNotServed' : 'SamePlaces'} type="body-1" tone="danger" />
      )}
      <ConfirmPickupFooter {...props} isUnserved={isUnserved} />
      {/* The banner above opens it, too, also in a zone without gates. */}
      <SpecialPickUpZoneInfo hasGates={gates.length > 0} />
    </View>
  );
}
