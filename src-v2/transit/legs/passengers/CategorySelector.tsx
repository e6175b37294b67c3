/*
 * Shows one row per passenger category of a leg, with its name, its price and a stepper to change
 * how many travel. Counts live outside: the leg comes in through props with its current
 * selections, and a press goes back up as a leg order, a category name and a direction. The next
 * render then brings the new selections. The limits of each stepper are worked out from the other
 * categories' counts, so the rows of one leg depend on each other.
 */
import { View } from 'react-native';
import type { CategoryInfoResponse } from '@/api/entities/transit/transit-bookings';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { getCategoryDisplayName, passengerTexts as texts } from './passenger-texts';
import { type PaymentFooterUIConfig, Stepper } from './Stepper';
import { type CategoryName, countOf, type LegCategorySelection } from './selections';
import { getCategoryDiscount, listPriceOf, unitPriceOf } from './totals';

/**
 * Only a null or undefined title falls back to the category's code, so an empty title would be
 * shown as it is.
 */
export const nameOfCategory = ({ categoryMeta, categoryName }: CategoryInfoResponse) =>
  getCategoryDisplayName(categoryMeta?.title ?? categoryName);

export interface LegPassengersProps {
  leg: LegCategorySelection;
  /**
   * Has no effect on the steppers or the note while `isCountFixed` is set, because the sum of the
   * selections is then the limit.
   */
  maxTickets: number;
  /** The chosen seats say how many travel, and the rider who. */
  isCountFixed?: boolean;
  disabled?: boolean;
  /**
   * Carries a direction and not a new count, as `handleCategoryQuantityChange` in the selection
   * hook takes it. One step may change two categories when the count is fixed.
   */
  onChange(legOrder: number, name: CategoryName, increment: boolean): void;
  paymentFooterUIConfig?: PaymentFooterUIConfig;
}

/** Counts the passengers of one category. The leg's ticket limit holds for all its categories together. */
export function CategoryStepper({
  leg,
  category,
  maxTickets,
  isCountFixed,
  onChange,
  ...look
}: LegPassengersProps & { category: CategoryInfoResponse; height?: number }) {
  const { categoryName } = category;
  const count = leg.selections[categoryName] ?? 0;
  // With `{ ADULT: 2, CHILD: 1 }` and a limit of 5, the child stepper has 2 others and runs from 0
  // to 3. A category that stands alone has no others and stops at 1, so the leg keeps a passenger.
  const others = countOf(leg.selections) - count;
  // With a fixed count the upper limit is the present total, so plus goes off once everyone is in
  // this category.
  return (
    <Stepper
      {...look}
      value={count}
      minValue={isCountFixed || others > 0 ? 0 : 1}
      maxValue={isCountFixed ? count + others : maxTickets - others}
      label={nameOfCategory(category)}
      price={unitPriceOf(category)}
      onChange={next => onChange(leg.legOrder, categoryName, next > count)}
    />
  );
}

/** Explains why no more tickets can be added. */
export const TicketCapNote = ({ leg, maxTickets }: Pick<LegPassengersProps, 'leg' | 'maxTickets'>) =>
  countOf(leg.selections) >= maxTickets && (
    <Text textKey={texts.TicketCapReached} args={[maxTickets]} type="body-4" tone="muted" />
  );

/** The categories of one leg, each with its price and its count. */
export function CategorySelector(props: LegPassengersProps) {
  const theme = useTheme();
  const { leg, maxTickets, isCountFixed } = props;
  const row = (category: CategoryInfoResponse) => {
    // A percentage that rounds to 0, as from 1000 to 996, hides the struck list price too, and
    // only the offered price is left.
    const percent = getCategoryDiscount(category);
    return (
      <View
        key={category.categoryId}
        testID={`category-${leg.legOrder}-${category.categoryName}`}
        style={theme.style('flex-row items-center gap-3')}
      >
        <View style={theme.style('flex-1')}>
          <Text textWithoutTranslation={nameOfCategory(category)} type="callout-1" />
          <View style={theme.style('flex-row flex-wrap items-center gap-1.5')}>
            <Text textWithoutTranslation={amountText(unitPriceOf(category))} type="body-5" tone="muted" />
            {percent > 0 && (
              <>
                <Text
                  aria-hidden
                  textWithoutTranslation={amountText(listPriceOf(category))}
                  type="body-4"
                  tone="muted"
                  style={theme.style('line-through')}
                />
                <View style={theme.style('flex-row items-center gap-1.5')}>
                  <LineIcon name="tag" size={13} color={theme.success} />
                  <Text textKey={texts.CategoryPercentOff} args={[percent]} type="body-5" tone="success" />
                </View>
              </>
            )}
          </View>
        </View>
        <CategoryStepper {...props} category={category} />
      </View>
    );
  };
  return (
    <View style={theme.style('gap-3')}>
      {leg.categories.map(row)}
      {!isCountFixed && <TicketCapNote leg={leg} maxTickets={maxTickets} />}
    </View>
  );
}
