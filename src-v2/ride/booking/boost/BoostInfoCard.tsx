/*
 * Sums up the tip and the vehicles of the running search beside a round edit button that is locked
 * for a configured while. The lock, the ring and the seconds left all come from useSearchAge,
 * measured with the moment when editing last closed. Once the lock is over, a press dispatches
 * setIsEditClicked for the current search and does nothing else here.
 */
import { View } from 'react-native';
import { selectSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { selectNewFeatureFlags } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { selectLookingForRides } from '../../lifecycle/driver-search/looking-for-rides-slice';
import { selectCustomerTip, selectSelectedPricingItems } from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { CountdownRing } from '../tip/CountdownRing';
import { tipAmount } from '../tip/tip-options';
import { useSearchAge } from '../tip/use-search-age';
import { boostTexts } from './boost-texts';

/** Drivers need a while to see a boost before it may change. */
function useButtonProgressAnimation() {
  // The length of the lock comes from the feature flags, so it can change without a change to this
  // code.
  const { editTipOrVehicleButtonDisableThreshold } = useAppSelector(selectNewFeatureFlags);
  const editClosedAt = useAppSelector(state => selectLookingForRides(state).editClosedAt);
  // One call yields whether the lock is over, how far it has come and when it ends, so button,
  // ring and countdown agree with each other.
  const { isReached, way, reachedAt } = useSearchAge(editTipOrVehicleButtonDisableThreshold, editClosedAt);
  // Rounds up, so the count does not show 0 while time is left: 4200 ms gives 5 and 1 ms gives 1.
  // After the end the difference turns negative, and Math.max holds it at 0.
  const secondsRemaining = useEachSecond(() => Math.max(0, Math.ceil((reachedAt - serverNow()) / 1000)));
  const id = useAppSelector(state => selectSearchId(state));
  // The id goes along with the payload to name the search that the flag is meant for.
  const handleButtonPress = () => dispatch(searchActions.setIsEditClicked({ id, payload: true }));
  return { buttonDisabled: !isReached, secondsRemaining, progressValue: way, handleButtonPress };
}

function EditButton() {
  const theme = useTheme();
  const t = useTranslate();
  // While the button is locked, the accessibility label carries the seconds left and the ring gets
  // the progress. After that the label names the edit action, and the button takes on its filled
  // ground.
  const { buttonDisabled, secondsRemaining, progressValue, handleButtonPress } = useButtonProgressAnimation();
  return (
    <Pressable
      testID="looking_for_rides_boost_edit"
      eventName="looking_for_rides_boost_edit"
      accessibilityRole="button"
      accessibilityLabel={
        buttonDisabled ? t(boostTexts.EditAvailableIn, [secondsRemaining]) : t(boostTexts.EditVehicleAndTip)
      }
      accessibilityHint={t(buttonDisabled ? boostTexts.EditLockedHint : boostTexts.EditVehicleAndTipHint)}
      disabled={buttonDisabled}
      onPress={handleButtonPress}
      style={theme.style(
        'w-[45px] h-[45px] rounded-full items-center justify-center',
        !buttonDisabled && 'bg-fill',
      )}
    >
      {buttonDisabled ? (
        <CountdownRing progress={progressValue}>
          <LineIcon name="edit" size={20} color={theme.faint} />
        </CountdownRing>
      ) : (
        <LineIcon name="edit" size={20} />
      )}
    </Pressable>
  );
}

/** What drivers are asked for since the boost, and the way to change it. */
export function BoostInfoCard() {
  const theme = useTheme();
  // A missing tip and a tip of 0 are treated alike: both choose the text for no tip, with 0 as the
  // amount handed to tipAmount.
  const customerTip = useAppSelector(state => selectCustomerTip(state));
  const items = useAppSelector(state => selectSelectedPricingItems(state));
  // Two tiers named "Auto" and "Mini" read "Auto, Mini". The text is kept to one line, so a long
  // list is cut off, and without items it is empty.
  const selectedItemName = items.map(({ serviceTierName }) => serviceTierName).join(', ');
  // Shared by the tip row and the vehicle row, which keeps their icons and texts aligned.
  const line = theme.style('flex-row items-center gap-3');
  return (
    <View
      testID="boost-info"
      style={theme.style('flex-row items-center gap-4 px-4 py-3 rounded-2xl border border-line')}
    >
      <View style={theme.style('flex-1 gap-2')}>
        <View style={line}>
          <LineIcon name="gift" size={20} />
          <Text
            textKey={customerTip ? boostTexts.TipAdded : boostTexts.Notipadded}
            args={[tipAmount(customerTip ?? 0), CURRENCY_SYMBOL.value]}
            type="body-1"
          />
        </View>
        <View style={theme.style('border-t border-line')} />
        <View style={line}>
          <LineIcon name="refresh" size={20} />
          <Text
            textWithoutTranslation={selectedItemName}
            type="body-1"
            numberOfLines={1}
            style={{ flex: 1 }}
          />
        </View>
      </View>
      <EditButton />
    </View>
  );
}
