/*
 * Shows a header that folds out into the sums behind the total. Opened, it lists each chosen
 * category of each leg at its list price, then the discount on all of them in one line, then what
 * is to be paid. Two children at 20, offered at 10, give a line of 40, a discount of 20 and 20 to
 * pay. Nothing but the open state is kept here: the amounts are worked out from `legs` on every
 * render.
 */
import { useState } from 'react';
import { LayoutAnimation, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import type { Tone } from '@/design/theme/roles';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { MODES, mapModeToTransitType } from '../../modes/modes';
import { nameOfCategory } from './CategorySelector';
import { passengerTexts as texts } from './passenger-texts';
import type { LegCategorySelection } from './selections';
import { listPriceOf, totalsOf } from './totals';

/**
 * Takes an amount that is already formatted. The name may shrink, so that a long one wraps instead
 * of pushing the amount out of the row.
 */
function Line({ name, amount, tone }: { name: string; amount: string; tone?: Tone }) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row justify-between gap-3')}>
      <Text textWithoutTranslation={name} type="body" tone={tone ?? 'muted'} style={theme.style('shrink')} />
      <Text textWithoutTranslation={amount} type="body-1" tone={tone} />
    </View>
  );
}

/** What the total is made of, folded away until the rider asks. */
export function TicketPriceBreakdown({ legs }: { legs: readonly LegCategorySelection[] }) {
  const theme = useTheme();
  const t = useTranslate();
  const [isOpen, setIsOpen] = useState(false);
  const { amount, originalAmount } = totalsOf(legs);

  const linesOf = ({ categories, selections, legOrder, travelMode }: LegCategorySelection) =>
    categories.map(category => {
      // A category that is absent from the selections and one with a count of 0 are both left out.
      const count = selections[category.categoryName];
      if (!count) return null;
      const name = `${t(MODES[mapModeToTransitType(travelMode)].label)} · ${nameOfCategory(category)} × ${count}`;
      // The lines of all legs end up in one array, so the key joins the leg's order to the
      // category's id, as in "1ADULT". The id alone would clash when two legs sell the same
      // category.
      return (
        <Line
          key={legOrder + category.categoryId}
          name={name}
          amount={amountText(count * listPriceOf(category))}
        />
      );
    });
  // The animation has to be set up before the state changes, because it applies to the next
  // layout.
  const toggle = () => {
    LayoutAnimation.easeInEaseOut();
    setIsOpen(!isOpen);
  };
  // The discount line appears only if the list prices come to more than the offered ones. Its
  // minus sign is put in front of the formatted difference, which is therefore positive.
  return (
    <View style={theme.style('px-1')}>
      <Pressable
        testID="ticket-price-breakdown"
        eventName="ticket-price-breakdown"
        accessibilityRole="button"
        aria-expanded={isOpen}
        onPress={toggle}
        style={theme.style('min-h-11 flex-row items-center justify-between')}
      >
        <Text textKey={texts.TicketPriceBreakdown} type="body-1" />
        <View style={isOpen && { transform: [{ rotate: '180deg' }] }}>
          <LineIcon name="chevron-down" size={18} />
        </View>
      </Pressable>
      {isOpen && (
        <View style={theme.style('gap-2')}>
          {legs.flatMap(linesOf)}
          {originalAmount > amount && (
            <Line
              name={t(texts.TicketDiscounts)}
              amount={`−${amountText(originalAmount - amount)}`}
              tone="success"
            />
          )}
          <Line name={t(texts.TicketsToPay)} amount={amountText(amount)} tone="text" />
        </View>
      )}
    </View>
  );
}
