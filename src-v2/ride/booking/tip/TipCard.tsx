/*
 * Shows a single row to press, or the opened card with the tips to choose from. A choice goes into
 * the boost draft in the store and changes nothing for the drivers yet. Only the send button hands
 * the draft to raiseSearch, which asks them again. The card therefore compares two amounts: the
 * tip of the current search and the draft.
 */
import { useState } from 'react';
import { View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { selectBookingId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import {
  selectCustomerTip,
  selectSearch,
  selectSelectedPricingItems,
} from '../../search/record/search-selectors';
import { lookingForRidesActions, selectBoostDraft } from '../driver-search/looking-for-rides-slice';
import { CountdownRing } from './CountdownRing';
import { raiseSearch } from './raise-search';
import { TipChoice } from './TipChoice';
import { useSearchAge } from './use-search-age';
import { useTipOptions } from './use-tip-options';

/** Lets the rider add a tip while drivers are asked. It opens by itself when the search takes long. */
export function TipCard() {
  const theme = useTheme();
  const tips = useTipOptions();
  const hasDriver = useAppSelector(selectBookingId) !== null;
  // A missing tip becomes 0, so that it equals a draft without a tip and no send button appears
  // for it.
  const tip = useAppSelector(state => selectCustomerTip(state)) ?? 0;
  const draft = useAppSelector(selectBoostDraft).tipAmount ?? 0;
  // Taken from the search and not from the press, so the button also shows as loading if the
  // asking began elsewhere.
  const isSending = useAppSelector(state => !!selectSearch(state).estimatesStarted);
  const [item] = useAppSelector(state => selectSelectedPricingItems(state));
  const [isOpened, setIsOpened] = useState(false);
  const flags = useAppSelector(selectNewFeatureFlags);
  const isLong = useSearchAge(flags.boostedSearchModalOpenTime).isReached;
  // Drivers need a while to see a tip before it may change.
  const lock = useSearchAge(flags.editTipOrVehicleButtonDisableThreshold);
  // The lock holds only for a tip that is already set. A first tip can be added at once, while one
  // of 20 has to wait for the threshold before it can be changed.
  const mayChange = lock.isReached || tip === 0;
  // This has to stay below the hooks, since React needs the same ones called at each render.
  if (tips.length === 0 || hasDriver) return null;

  const currency = item?.estimatedFareWithCurrency.currency;
  // A long search opens the card only while there is no tip. Without that condition the card could
  // not fold again after a tip was sent, as isLong would keep it open.
  if (!isOpened && !(isLong && tip === 0)) {
    return (
      <Pressable
        testID="open-tips"
        eventName="open-tips"
        accessibilityRole="button"
        disabled={!mayChange}
        onPress={() => setIsOpened(true)}
        style={theme.style('flex-row items-center gap-3 min-h-12')}
      >
        {mayChange ? (
          <LineIcon name="gift" size={22} />
        ) : (
          <CountdownRing progress={lock.way}>
            <LineIcon name="gift" size={20} color={theme.faint} />
          </CountdownRing>
        )}
        <Text
          textKey={tip ? 'ChangeYourTip' : 'AddATip'}
          type="subhead-3"
          style={[theme.style('flex-1'), !mayChange && { color: theme.muted }]}
        />
        <LineIcon name="chevron-right" size={20} color={theme.faint} />
      </Pressable>
    );
  }

  // The card folds only after raiseSearch has finished, so the button stays there to show the
  // loading.
  const send = async () => {
    await raiseSearch(draft);
    setIsOpened(false);
  };
  // The send button appears only for a real change: with a tip of 20, choosing 20 offers nothing,
  // while choosing 0 offers to search without a tip.
  return (
    <Animated.View entering={FadeIn.duration(200)} style={theme.style('gap-3')}>
      <View>
        <Text textKey="AddATip" type="subhead-3" />
        <Text textKey="AddATipDescription" type="body-subtext" />
      </View>
      <TipChoice
        tips={tips}
        currency={currency}
        chosen={draft}
        onChoose={amount => dispatch(lookingForRidesActions.boostTipSelected(amount))}
      />
      {draft !== tip && (
        <Button
          textKey={draft ? 'SearchWithTip' : 'SearchWithoutTip'}
          args={[formatCurrencyWithSymbol(draft, currency)]}
          testID="send-tip"
          eventName="send-tip"
          isLoading={isSending}
          onPress={() => void send()}
        />
      )}
    </Animated.View>
  );
}
