/*
 * Shows small icon and number pairs for the seats and the luggage of a vehicle. Both pairs go
 * through `Count`, which joins the muted number with a label that says what the number means.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { LuggageIcon } from './LuggageIcon';

/**
 * `{0}` takes the first entry of the array given to `t`, so 4 seats are labelled "Seats: 4".
 */
const texts = defineTexts({ SeatsOfOption: 'Seats: {0}', LuggageOfOption: 'Luggage: {0}' });

/**
 * The icon comes in as a finished element because the two icons are different components with
 * different colour props.
 */
const Count = ({ icon, count, label }: { icon: ReactNode; count: number; label: string }) => (
  <View
    accessibilityRole="image"
    accessibilityLabel={label}
    style={tailwind.style('flex-row items-center gap-0.5')}
  >
    {icon}
    <Text textWithoutTranslation={count} type="body-5" tone="muted" />
  </View>
);

/** How many riders and pieces of luggage a vehicle takes. */
export function CardRoom({ seats, luggage }: { seats: number; luggage?: number }) {
  const t = useTranslate();
  const { muted } = useTheme();
  // Seats are shown even when 0, while luggage is left out when it is 0 or undefined. The `!!`
  // matters: a bare 0 would be rendered as a child of the View, and React Native does not allow
  // text outside a Text.
  return (
    <View style={tailwind.style('flex-row gap-1.5')}>
      <Count
        icon={<LineIcon name="user" size={14} color={muted} />}
        count={seats}
        label={t(texts.SeatsOfOption, [String(seats)])}
      />
      {!!luggage && (
        <Count
          icon={<LuggageIcon fill={muted} width={14} height={14} />}
          count={luggage}
          label={t(texts.LuggageOfOption, [String(luggage)])}
        />
      )}
    </View>
  );
}
