/*
 * Shows the address under the map pin and a single button whose role follows the state of the
 * lookup. The pin's state and place come in from outside, and the chosen place goes out through
 * onConfirmPress. The component holds no state of its own, so moving the map and leaving the
 * screen are up to the parent.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { PinnedAddress } from './PinnedAddress';
import type { MapPin } from './use-map-pin';

interface LocateOnMapProps {
  /**
   * Only what is shown or pressed here is asked for, so a caller needs no goTo to use this.
   */
  pin: Pick<MapPin, 'place' | 'state' | 'retry'>;
  title: string;
  confirmText: string;
  confirmId: string;
  /** Stands before that text once a place has been found. */
  confirmIcon?: ReactNode;
  /** Makes the address a button that leads to a search. */
  onLocationPress?(): void;
  onConfirmPress(place: LocationObject): void;
}

/**
 * Serves as both the test id and the event name of the address when it can be pressed.
 */
const ADDRESS_ID = 'favourites-locate-on-map-button';

/**
 * The place under the pin, and the button that takes it. Only a place that has been found can be confirmed.
 */
export function LocateOnMap({
  pin,
  title,
  confirmText,
  confirmId,
  confirmIcon,
  onLocationPress,
  onConfirmPress,
}: LocateOnMapProps) {
  const theme = useTheme();
  const { place, state, retry } = pin;
  // Shared by the pressable and the plain card, so the address keeps its frame whether or not it
  // leads to a search.
  const card = theme.style('flex-row items-center gap-3 h-19 px-4 rounded-2xl bg-page border border-line');
  // Built once and placed in whichever card is drawn. The whole address is asked for, as there is
  // room for it below the name.
  const address = (
    <>
      <LineIcon name="pin" />
      <PinnedAddress place={place} state={state} isWhole />
    </>
  );
  // After a failed lookup the retry button takes the place of the confirm button, so an older
  // place cannot be confirmed then. Otherwise the confirm button is disabled without a place and
  // shows loading while one is resolved. The check inside its onPress also narrows the type, so
  // onConfirmPress gets a real place. The polite live region lets a screen reader announce a new
  // address without interrupting.
  return (
    <>
      <View>
        <Text textWithoutTranslation={title} type="title-3" accessibilityRole="header" />
        <Text textKey="MoveTheMap" type="body" tone="muted" />
      </View>
      <View aria-live="polite">
        {onLocationPress ? (
          <Pressable
            testID={ADDRESS_ID}
            eventName={ADDRESS_ID}
            accessibilityRole="button"
            onPress={onLocationPress}
            style={card}
          >
            {address}
            <LineIcon name="search" size={20} color={theme.muted} />
          </Pressable>
        ) : (
          <View style={card}>{address}</View>
        )}
      </View>
      {state === 'failed' ? (
        <Button testID="retry-pin" textKey="Retry" onPress={retry} />
      ) : (
        <Button
          testID={confirmId}
          text={confirmText}
          prefix={place && confirmIcon}
          isLoading={state === 'resolving'}
          disabled={!place}
          onPress={() => place && onConfirmPress(place)}
        />
      )}
    </>
  );
}
