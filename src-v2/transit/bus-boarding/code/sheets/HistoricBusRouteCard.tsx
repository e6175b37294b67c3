/*
 * Shows a bus's earlier route as a card that the rider can accept or correct. The card is the
 * starting view. Pressing the route chip swaps it for a number field filled with the route's short
 * name, with matching routes listed below while the field holds more than spaces. Choosing a
 * result first brings the card back and then passes the item to the parent, while closing the
 * field just restores the card. One boolean in the card decides which view is up, and everything
 * that leads onward goes through the parent's callbacks.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import type { TransportRoute } from '@/api/entities/transit/public-transport-data';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { Button } from '@/design/button/Button';
import { IconButton } from '@/design/button/IconButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { InputField } from '@/design/inputs/InputField';
import { cardShadow } from '@/design/lists/card-shadow';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ModeTile } from '../../../modes/ModeIcon';
import type { SearchResultItem } from '../../../network/search/result-items';
import { codeTexts as texts } from '../code-texts';
import { BusNumberResults } from './BusNumberResults';

interface BusNumberEditProps {
  /** What the field holds at first. */
  busNumber: string;
  /**
   * Gets the result the rider pressed, unchanged. The card wraps this callback so that the field
   * closes as well.
   */
  onRecentSearchPress(item: SearchResultItem): void;
  onClose(): void;
}

/** In place of the card: the bus's number as a field, with the routes that match it. */
function BusNumberEdit({ busNumber, onRecentSearchPress, onClose }: BusNumberEditProps) {
  const theme = useTheme();
  const t = useTranslate();
  // The prop only seeds the state, so later changes to it don't overwrite what is typed. Closing
  // unmounts this component, and the next opening starts again from the route's short name.
  const [busNumberInput, setBusNumberInput] = useState(busNumber);
  // While the field is up, a back press closes it just as the close button does. Returning true
  // reports the press as handled, so that it doesn't also count as leaving the screen.
  useDebounceBackPress(() => {
    onClose();
    return true;
  });
  return (
    <View testID="historic-bus-route" style={theme.style('shrink gap-2 p-3 rounded-3xl bg-fill')}>
      <View
        style={[theme.style('h-13 flex-row items-center gap-2 pl-4 pr-1 rounded-2xl bg-surface'), cardShadow]}
      >
        <LineIcon name="bus" size={20} color={theme.muted} />
        <InputField
          testID="bus-number-input"
          value={busNumberInput}
          onChangeText={setBusNumberInput}
          accessibleLabel={t(texts.EditBusNumber)}
          autoCapitalize="characters"
          autoCorrect={false}
          autoFocus
          selectTextOnFocus
          containerStyle={theme.style('flex-1 h-full')}
        />
        <IconButton icon="close" size={44} labelKey="Close" id="bus-number-input-close" onPress={onClose} />
      </View>
      {!!busNumberInput.trim() && (
        <ScrollView
          keyboardShouldPersistTaps="always"
          style={{ maxHeight: 264 }}
          contentContainerStyle={theme.style('px-4')}
        >
          <BusNumberResults text={busNumberInput} onRecentSearchPress={onRecentSearchPress} />
        </ScrollView>
      )}
    </View>
  );
}

interface CardProps {
  historicBusRoute: TransportRoute;
  /** The rider's bus runs on another route now. */
  onRecentSearchPress(item: SearchResultItem): void;
  /**
   * Called without the route, so the parent has to remember which one it passed in.
   */
  onGetTicket(): void;
  onOtherCode(): void;
}

/** The route that the bus ran before. The rider confirms it, or says which one it runs now. */
export function HistoricBusRouteCard({
  historicBusRoute,
  onRecentSearchPress,
  onGetTicket,
  onOtherCode,
}: CardProps) {
  const theme = useTheme();
  const t = useTranslate();
  // Starts false, so the rider sees the card first and the field only after pressing the chip.
  const [isInlineSearchActive, setIsInlineSearchActive] = useState(false);
  const { shortName, longName } = historicBusRoute;
  // This early return has to stay below the hooks above, since React needs the same hooks in the
  // same order whichever view is shown.
  if (isInlineSearchActive) {
    // Shared by the close button, the back press and a chosen result, so all three lead back to
    // the card.
    const close = () => setIsInlineSearchActive(false);
    return (
      <BusNumberEdit
        busNumber={shortName}
        onRecentSearchPress={item => {
          // The card is restored before the parent hears of the choice, so the field isn't left
          // open if the parent keeps this component on screen.
          close();
          onRecentSearchPress(item);
        }}
        onClose={close}
      />
    );
  }
  return (
    <View testID="historic-bus-route" style={theme.style('gap-3 p-4 rounded-3xl border border-line')}>
      <View style={theme.style('flex-row items-center gap-3')}>
        <ModeTile type="bus" />
        <View style={theme.style('flex-1 gap-1')}>
          <ScalePressable
            testID="bus-route-chip"
            accessibilityLabel={t(texts.BusRouteTapToChange, [shortName])}
            containerStyle={theme.style('self-start')}
            style={theme.style('flex-row items-center gap-2 px-3 min-h-11 rounded-xl bg-fill')}
            onPress={() => setIsInlineSearchActive(true)}
          >
            <Text textWithoutTranslation={shortName} type="subhead" />
            <LineIcon name="edit" size={16} color={theme.muted} />
          </ScalePressable>
          <Text textWithoutTranslation={longName} type="body-4" tone="muted" numberOfLines={1} />
        </View>
      </View>
      <Text textKey={texts.ChangeRouteIfIncorrect} type="body-6" tone="muted" />
      <Button
        textKey={texts.GetTicket}
        suffix={<LineIcon name="arrow-right" size={18} color={theme.onPrimary} />}
        testID="get-ticket-button"
        onPress={onGetTicket}
      />
      <Button type="link" textKey={texts.TypeOtherCode} testID="bus-code-again" onPress={onOtherCode} />
    </View>
  );
}
