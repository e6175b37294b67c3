/*
 * Lists the offers of the chosen ride as radio buttons, with links to type a code or remove the
 * applied offer. A press on a row changes only local state; the apply button hands the marked id
 * to the caller. The caller decides what happens next, including when this sheet closes.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { OfferRespAPIEntity } from '@/api/entities/money/offers';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { couponTexts } from '@/offers/coupons/coupon-texts';
import { FerroxConfirmButton } from './FerroxConfirmButton';
import { EnteringRow, FerroxSheet } from './FerroxSheet';
import { useFerroxPalette } from './ferrox-palette';
import { ferroxTexts as texts } from './ferrox-texts';

interface FerroxOffersSheetProps {
  offers: readonly OfferRespAPIEntity[];
  /**
   * Missing when no offer applies, which also hides the link to remove one.
   */
  appliedOfferId?: string;
  /**
   * Gets the id of the offer, not its code.
   */
  onApply(offerId: string): void;
  onRemove(): void;
  onTypeCode(): void;
  onClose(): void;
}

/** The offers of the chosen ride. A choice counts only once it is applied. */
export function FerroxOffersSheet({
  offers,
  appliedOfferId,
  onApply,
  onRemove,
  onTypeCode,
  onClose,
}: FerroxOffersSheetProps) {
  const theme = useTheme();
  const palette = useFerroxPalette();
  // Starts at the applied offer, or else at the first in the list: with offers A and B and none
  // applied, A is marked at once, yet it doesn't count until it is applied. The initial value is
  // read on mount alone, so later props don't move the mark; the caller mounts the sheet anew each
  // time it opens. An applied offer that isn't listed leaves no row marked.
  const [chosenId, setChosenId] = useState(appliedOfferId ?? offers[0]?.offerId);
  // Rows that aren't chosen keep a border in the page's colour, so marking one doesn't shift the
  // layout. With no offers and none applied there is no id, which disables the apply button; the
  // check in its handler also narrows the type for onApply. Its testID replaces the confirm
  // button's default, because that component spreads its props last.
  return (
    <FerroxSheet titleKey={texts.AvailableOffers} icon="tag" onClose={onClose}>
      <View accessibilityRole="radiogroup" style={theme.style('gap-2 pb-1')}>
        {offers.map(({ offerId, offerCode, offerTitle, offerDescription }, index) => (
          <EnteringRow key={offerId} index={index}>
            <Pressable
              testID={`ferrox_offer_option_${offerId}`}
              eventName="ferrox_offer_option"
              eventProps={{ id: offerId }}
              accessibilityRole="radio"
              aria-checked={offerId === chosenId}
              onPress={() => setChosenId(offerId)}
              style={theme.style(
                'flex-row items-center gap-3 p-3 rounded-2xl bg-page border-2',
                offerId === chosenId ? 'border-primary' : 'border-page',
              )}
            >
              <View style={theme.style('w-10 h-10 rounded-full bg-successSoft items-center justify-center')}>
                <LineIcon name="tag" size={20} color={palette.discountTag} />
              </View>
              <View style={theme.style('flex-1')}>
                <Text
                  textWithoutTranslation={offerTitle ?? offerCode}
                  type="callout-1"
                  numberOfLines={1}
                  style={{ color: palette.offerTitle }}
                />
                {!!offerDescription && (
                  <Text
                    textWithoutTranslation={offerDescription}
                    type="body-4"
                    style={{ color: palette.offerSubtitle }}
                    numberOfLines={2}
                  />
                )}
              </View>
            </Pressable>
          </EnteringRow>
        ))}
      </View>
      <FerroxConfirmButton
        testID="ferrox_apply_offer"
        textKey={texts.Apply}
        bgColor={palette.offerTitle}
        textColor={theme.onInverse}
        disabled={!chosenId}
        onPress={() => chosenId && onApply(chosenId)}
      />
      <View style={theme.style('flex-row justify-around')}>
        <Button
          testID="enter-coupon-button"
          type="link"
          textKey={couponTexts.EnterYourCouponCode}
          onPress={onTypeCode}
        />
        {appliedOfferId && (
          <Button
            testID="remove-coupon-button"
            type="link"
            textKey={couponTexts.RemoveOffer}
            onPress={onRemove}
          />
        )}
      </View>
    </FerroxSheet>
  );
}
