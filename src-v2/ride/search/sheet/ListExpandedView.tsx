import { View } from 'react-native';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { findDrawnPicture } from '@/design/pictures/drawn-picture-names';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { getCurrency } from '@/i18n/formats/money';
import type { ExpandedOption } from '../pricing/pricing-item';

interface ListExpandedViewProps {
  expandedData: readonly ExpandedOption[];
  /** The id of the option that the rider has picked. */
  selectedId?: string;
  onTagSelect(ids: string[]): void;
}

const amountOf = ({ cost, toCost }: ExpandedOption) =>
  toCost && toCost !== cost ? `${cost}-${toCost}` : `${cost}`;

const testIdOf = (name: string) => `choose_ride_ambulance_item_${name.toLowerCase().replace(/\s+/g, '_')}`;

/** The ambulances behind their one card. One of them is picked. */
export function ListExpandedView({ expandedData, selectedId, onTagSelect }: ListExpandedViewProps) {
  return (
    <View accessibilityRole="radiogroup" style={tailwind.style('gap-2 px-3 pb-3')}>
      {expandedData.map(option => {
        const { name, value, description, currency, vehicleIconUrl, service } = option;
        const isSelected = value === selectedId;
        const color = isSelected ? colors.blue600 : colors.neutral900;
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
              tailwind.style('flex-row items-center gap-3 px-3 py-2.5 rounded-xl border bg-white'),
              isSelected
                ? { borderColor: colors.blue600, backgroundColor: colors.neutral350 }
                : { borderColor: colors.neutral400 },
            ]}
          >
            <View accessibilityLabel="ambulance vehicle" style={{ width: 48, height: 30 }}>
              <DrawnPicture
                name={findDrawnPicture(vehicleIconUrl ?? '') ?? findDrawnPicture(service) ?? 'ambulance'}
              />
            </View>
            <View style={tailwind.style('flex-1')}>
              <Text textWithoutTranslation={name} type="body-1" numberOfLines={1} style={{ color }} />
              {!!description && (
                <Text
                  textWithoutTranslation={description}
                  type="body-6"
                  numberOfLines={2}
                  style={{ color: colors.neutral700 }}
                />
              )}
            </View>
            <Text
              textWithoutTranslation={getCurrency(currency) + amountOf(option)}
              type="callout-2"
              style={{ color }}
            />
          </Pressable>
        );
      })}
      {expandedData.length > 1 && (
        <Text
          textKey="SelectOneAmbulanceType"
          args={[selectedId ? '1 selected.' : 'None selected.']}
          type="body-6"
          numberOfLines={1}
          style={{ color: colors.neutral700 }}
        />
      )}
    </View>
  );
}
