/*
 * Shows the coupon offer of the chosen ride and lets the rider apply, change or remove one.
 * Everything is read from the search with `searchId`, and changes go out through the coupon
 * actions, so the row redraws from the store and keeps only whether the code sheet is open. The
 * sheet is mounted just while the rider types and holds the unfinished code itself.
 */
import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { IconButton } from '@/design/button/IconButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { ApplyCouponBar } from '@/offers/coupons/ApplyCouponBar';
import { CouponCodeSheet } from '@/offers/coupons/CouponCodeSheet';
import { couponTexts as texts } from '@/offers/coupons/coupon-texts';
import { promotedOffer } from '@/offers/coupons/promoted-offer';
import { offerChoiceFor, resolveAppliedOffer } from '@/offers/fares/offer-fares';
import { selectOfferedFareText } from '../../booking/looking/search-fare';
import { selectSearch, selectSelectedPricingItems } from '../../search/record/search-selectors';
import { acceptOffer, applyCouponCode, removeOffer } from './coupon-actions';

interface CouponProps {
  /** By default the search on screen. */
  searchId?: string;
}

/** Where the rider types a code. */
export function CouponSheet({ searchId, onClose }: CouponProps & { onClose(): void }) {
  const applied = useAppSelector(state => selectSearch(state, searchId).appliedCouponState?.code);
  // The applied code only fills the field at the start; a later change in the store doesn't
  // overwrite what is being typed. Each opening mounts the sheet anew and so begins with the code
  // then in force.
  const [code, setCode] = useState(applied ?? '');
  return (
    <ShownSheet onClose={onClose}>
      <CouponCodeSheet
        couponCode={code}
        onCouponCodeChange={typed => setCode(typed.toUpperCase())}
        onApply={typed => applyCouponCode(typed, searchId)}
        onClose={onClose}
        onViewMorePress={() => navigate('availableOffersScreen')}
      />
    </ShownSheet>
  );
}

/** On lower windows the rides need the room of a second row. */
const ROOM_FOR_TWO_ROWS = 680;

/** The chosen ride's offer: what is in force, what would save more, and a way to type a code. */
export function CouponRow({ searchId }: CouponProps) {
  const t = useTranslate();
  const theme = useTheme();
  const [isTyping, setIsTyping] = useState(false);
  const { showApplyCouponBar } = useAppSelector(selectAppConfig).uiConfig;
  // The limit itself counts as room: a window 680 high can show the promoted offer, one of 679
  // can't.
  const hasRoom = useWindowDimensions().height >= ROOM_FOR_TWO_ROWS;
  const search = useAppSelector(state => selectSearch(state, searchId));
  const chosen = useAppSelector(state => selectSelectedPricingItems(state, searchId));
  const fareText = useAppSelector(state => selectOfferedFareText(state, chosen, 0, searchId));
  // Looks at all rides of the search and not just the chosen one, so the row doesn't come and go
  // as the rider moves between rides. A missing or empty offer list counts as none.
  const hasOffers = search.pricingItems.some(({ offerInfo }) => offerInfo?.offerListResp.length);
  // Has to stay below the hooks above, since React needs the same ones in each render.
  if (!hasOffers) return null;

  // Undefined while nothing is chosen; the promoted offer then falls back to an empty list below.
  const [first] = chosen;
  const applied = resolveAppliedOffer(first, offerChoiceFor(first, search));
  // Needs the config's consent and a window high enough before an offer is looked for. The applied
  // offer is passed along so that the choice can take it into account. If both exist, the promoted
  // bar stands above the applied one.
  const promoted =
    showApplyCouponBar && hasRoom && promotedOffer(first?.offerInfo?.offerListResp ?? [], applied);
  // For cashback the note names the amount saved, for other offers the fare to pay. Without an
  // applied offer it is worked out too, but the branch that shows it isn't drawn.
  const note =
    applied?.offerType === 'CASHBACK'
      ? t(texts.CashbackOf, [amountText(applied.amountSaved)])
      : t(texts.YouPay, [fareText]);
  // Shared by the "Change" button and the row for entering a code. Only one of them is drawn at a
  // time, so the test ID stays unique; the row also uses it as its event name.
  const typing = { testID: 'enter-coupon-button', onPress: () => setIsTyping(true) };
  return (
    <View style={theme.style('gap-2 pb-3')}>
      {promoted && (
        <ApplyCouponBar {...promoted} isApplied={false} onApply={() => acceptOffer(promoted, searchId)} />
      )}
      {applied ? (
        <View style={theme.style('flex-row items-center gap-1')}>
          <View style={theme.style('flex-1')}>
            <ApplyCouponBar {...applied} isApplied note={note} />
          </View>
          <Button {...typing} type="link" size="sm" textKey={texts.Change} />
          <IconButton
            id="remove-coupon-button"
            icon="close"
            labelKey={texts.RemoveOffer}
            onPress={() => removeOffer(searchId)}
          />
        </View>
      ) : (
        <Pressable
          {...typing}
          eventName={typing.testID}
          accessibilityRole="button"
          style={theme.style('flex-row items-center gap-2 h-11 px-3 rounded-xl bg-page')}
        >
          <LineIcon name="tag" size={18} color={theme.muted} />
          <Text textKey={texts.EnterYourCouponCode} type="body-2" style={theme.style('flex-1')} />
          <LineIcon name="chevron-right" size={18} color={theme.faint} />
        </Pressable>
      )}
      {isTyping && <CouponSheet searchId={searchId} onClose={() => setIsTyping(false)} />}
    </View>
  );
}
