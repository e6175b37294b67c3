import { View } from 'react-native';
import type { LocationObject, PickupGate } from '@/app/session/places';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { GateList } from './GateList';
import { SpecialPickUpZoneInfo } from './SpecialPickUpZoneInfo';
import type { PinState } from './use-pinned-place';

interface ConfirmPickupViewProps {
  isPickup: boolean;
  place: LocationObject | null;
  state: PinState;
  /** Pickup and destination are the same. */
  isRideless: boolean;
  onChooseGate(gate: PickupGate): void;
  onConfirm(): void;
  onRetry(): void;
}

function PinnedAddress({ place, state }: Pick<ConfirmPickupViewProps, 'place' | 'state'>) {
  if (state === 'failed') {
    return (
      <View style={tailwind.style('flex-1')}>
        <Text textKey="PinNotLoaded" type="subhead-3" />
        <Text textKey="CheckConnection" type="body-subtext" />
      </View>
    );
  }
  if (state !== 'ready' || !place) {
    return (
      <View accessibilityLabel="Looking up the address" style={tailwind.style('flex-1 gap-2 py-1')}>
        <View style={tailwind.style('h-3.5 w-2/3 rounded bg-neutral300')} />
        <View style={tailwind.style('h-3 w-5/6 rounded bg-neutral300')} />
      </View>
    );
  }
  return (
    <View style={tailwind.style('flex-1')}>
      <Text textWithoutTranslation={place.title} type="subhead-3" numberOfLines={1} />
      <Text textWithoutTranslation={place.subtitle || ' '} type="body-subtext" numberOfLines={1} />
    </View>
  );
}

/** Leads to why there are gates at all. */
function ZoneHint() {
  const { specialPickUpInfoBottomSheetModalRef } = useRefsContext();
  return (
    <Pressable
      testID="special-zone-info"
      eventName="special-zone-info"
      accessibilityRole="button"
      hitSlop={8}
      onPress={() => specialPickUpInfoBottomSheetModalRef.current?.present()}
      style={tailwind.style('flex-row items-center gap-1.5')}
    >
      <Text textKey="ChooseAGate" type="body" style={tailwind.style('text-neutral700')} />
      <LineIcon name="alert" size={16} color={colors.neutral700} />
      <SpecialPickUpZoneInfo />
    </Pressable>
  );
}

export function ConfirmPickupView(props: ConfirmPickupViewProps) {
  const { isPickup, place, state, isRideless, onChooseGate, onConfirm, onRetry } = props;
  const { bottom } = useSafeAreaInsets();
  const gates = place?.specialLocation?.gatesInfo ?? [];
  const isUnserved = state === 'ready' && place?.serviceable === false;
  return (
    <View style={[tailwind.style('px-5 pt-5 gap-4'), { paddingBottom: bottom }]}>
      <View>
        <Text
          textKey={isPickup ? 'ConfirmYourPickup' : 'ConfirmYourDrop'}
          type="title-3"
          accessibilityRole="header"
        />
        {gates.length > 0 ? (
          <ZoneHint />
        ) : (
          <Text textKey="MoveTheMap" type="body" style={tailwind.style('text-neutral700')} />
        )}
      </View>
      {gates.length > 0 && <GateList gates={gates} chosenId={place?.gateInfo?.id} onChoose={onChooseGate} />}
      <View
        accessibilityLiveRegion="polite"
        style={tailwind.style(
          'flex-row items-center gap-3 p-4 rounded-2xl bg-neutral200 border border-neutral400',
        )}
      >
        <LineIcon name="pin" color={isPickup ? colors.green700 : colors.neutral900} />
        <PinnedAddress place={place} state={state} />
      </View>
      {(isUnserved || isRideless) && (
        <Text
          textKey={isUnserved ? 'PlaceNotServed' : 'SamePlaces'}
          type="body-1"
          style={tailwind.style('text-red800')}
        />
      )}
      {state === 'failed' ? (
        <Button testID="retry-pin" eventName="retry-pin" textKey="Retry" onPress={onRetry} />
      ) : (
        <Button
          testID="confirm-pickup"
          eventName="confirm-pickup"
          textKey={isUnserved ? 'ChooseAnotherPlace' : isPickup ? 'ConfirmPickup' : 'ConfirmDrop'}
          isLoading={state === 'resolving'}
          disabled={state !== 'ready' || !place || isRideless}
          onPress={onConfirm}
        />
      )}
    </View>
  );
}
