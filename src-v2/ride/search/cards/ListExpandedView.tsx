/*
 * Lists the options behind one card as a radio group. It holds no state: the picked id comes from
 * the parent, a press hands the new id back, and the mark moves when the parent renders again with
 * another `selectedId`. Below the list, a line tells whether something is picked, if there is more
 * than one option to pick from.
 */
import { View } from 'react-native';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { findDrawnPicture } from '@/design/pictures/drawn-picture-names';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { getCurrency } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { rideLabels } from '../../ride-labels';
import { chooseRideTexts } from '../choose-ride-texts';
import type { ExpandedOption } from '../pricing/pricing-item';

interface ListExpandedViewProps {
  expandedData: readonly ExpandedOption[];
  /** The id of the option that the rider has picked. */
  selectedId?: string;
  /**
   * Receives a list because choosing a card uses ids in that form too, but a press here sends
   * exactly one id.
   */
  onTagSelect(ids: string[]): void;
}

/**
 * Lowercases the name and turns each run of whitespace into one underscore, so "Basic  Life
 * Support" ends in `basic_life_support`. Names that differ only in case or spacing get the same
 * test id.
 */
const testIdOf = (name: string) => `choose_ride_ambulance_item_${name.toLowerCase().replace(/\s+/g, '_')}`;

/** The ambulances behind their one card. One of them is picked. */
export function ListExpandedView({ expandedData, selectedId, onTagSelect }: ListExpandedViewProps) {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <View accessibilityRole="radiogroup" style={theme.style('gap-2 px-3 pb-3')}>
      {expandedData.map(option => {
        // `value` is the option's id: it serves as the key, is compared with `selectedId` and is
        // what a press reports. An option without one ignores presses.
        const { name, value, description, cost, toCost, currency, vehicleIconUrl, service } = option;
        const isSelected = value === selectedId;
        // Name and price share this colour, so the picked row stands out in its text as well as
        // its border and background.
        const color = isSelected ? theme.info : theme.text;
        // The picture is sought by the icon's address, then by the service, and ends at the plain
        // ambulance. The price is a range only when `toCost` is set and differs from `cost`: 500
        // and 650 give "500-650" after the currency sign, while 500 and 500 give "500".
        return (
          <Pressable
            key={value}
            testID={testIdOf(name)}
            eventName="choose_ride_ambulance_item"
            eventProps={{ name }}
            accessibilityRole="radio"
            aria-checked={isSelected}
            onPress={() => value && onTagSelect([value])}
            style={[
              theme.style('flex-row items-center gap-3 px-3 py-2.5 rounded-xl border bg-surface'),
              isSelected
                ? { borderColor: theme.info, backgroundColor: theme.infoSoft }
                : { borderColor: theme.line },
            ]}
          >
            <View accessibilityLabel={t(rideLabels.AmbulanceVehicle)} style={{ width: 48, height: 30 }}>
              <DrawnPicture
                name={findDrawnPicture(vehicleIconUrl ?? '') ?? findDrawnPicture(service) ?? 'ambulance'}
              />
            </View>
            <View style={theme.style('flex-1')}>
              <Text textWithoutTranslation={name} type="body-1" numberOfLines={1} style={{ color }} />
              {!!description && (
                <Text textWithoutTranslation={description} type="body-6" numberOfLines={2} tone="muted" />
              )}
            </View>
            <Text
              textWithoutTranslation={
                getCurrency(currency) + (toCost && toCost !== cost ? `${cost}-${toCost}` : cost)
              }
              type="callout-2"
              style={{ color }}
            />
          </Pressable>
        );
      })}
      {expandedData.length > 1 && (
        <Text
          textKey="SelectOneAmbulanceType"
          args={[t(selectedId ? chooseRideTexts.OneAmbulanceSelected : chooseRideTexts.NoAmbulanceSelected)]}
          type="body-6"
          numberOfLines={2}
          tone="muted"
        />
      )}
    </View>
  );
}
