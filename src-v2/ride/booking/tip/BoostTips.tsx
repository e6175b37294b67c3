/*
 * Lets the rider choose a tip for the search, on a slider or among pills, as the city settings
 * say. Both get their values and handlers from useBoostTips, so a choice is handled the same way
 * whichever is shown. The heading above them reads the tip from the search itself and can differ
 * from what is marked below. A tip suggested by the backend adds a hint under the heading.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { useSliderOrPill } from '@/config/use-city-settings';
import { ArraySlider } from '@/design/amount/ArraySlider';
import { CustomTipModal } from '@/design/amount/CustomTipModal';
import { AMOUNT_WARNING_KEYS, amountTexts } from '@/design/amount/tip-warnings';
import { LineIcon } from '@/design/icons/LineIcon';
import { Tag } from '@/design/selection/Tag';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { selectCustomerTip, selectIsSearchBoosted } from '../../search/record/search-selectors';
import { boostTexts } from '../boost/boost-texts';
import { boostedGradient } from '../looking/boosted-gradient';
import { tipAmount } from './tip-options';
import { useBoostTips } from './use-boost-tips';

interface BoostTipsProps {
  tipOptions: readonly number[];
  smartTipValue?: number;
  /** Why the backend suggests it, in its own words. */
  smartTipReason?: string;
}

/**
 * The symbol is read at each call and not once at loading, so a later change of it is picked up.
 */
const inMoney = (amount: number) => `${CURRENCY_SYMBOL.value}${tipAmount(amount)}`;
/**
 * Zero stands without a plus sign, and a negative amount would be shown as zero too.
 */
const transformLabel = (amount: number) => (amount > 0 ? `+${inMoney(amount)}` : inMoney(0));

function TipSlider({ tipOptions }: BoostTipsProps) {
  const t = useTranslate();
  const isBoosted = useAppSelector(state => selectIsSearchBoosted(state));
  // The slider reports a position and the hook wants an amount: with the values 0, 10 and 20,
  // position 2 becomes 20. A position outside the list counts as no tip.
  const { selectTip, sliderValues, currentIndex, handleTipChange } = useBoostTips(tipOptions);
  return (
    <ArraySlider
      values={sliderValues}
      selectedIndex={currentIndex}
      onChange={index => handleTipChange(sliderValues[index] ?? 0)}
      transformLabel={transformLabel}
      accessibilityLabel={t(boostTexts.TipSliderValue, [inMoney(selectTip)])}
      pointLabel={amount => t(boostTexts.AddTipOf, [transformLabel(amount)])}
      useGradient={isBoosted}
      gradient={boostedGradient}
    />
  );
}

const TipTag = ({
  value,
  ...tag
}: {
  /**
   * This goes into the test id and the event, so the pill for a free amount stays tip-Custom
   * whatever amount its text shows.
   */
  value: number | 'Custom';
  text: string;
  selected: boolean;
  onPress(): void;
}) => (
  <Tag type="primary" testID={`tip-${value}`} eventName="search-tip" eventProps={{ tip: value }} {...tag} />
);

/**
 * While a custom amount is selected, no ordinary pill is marked, even if its amount is the same.
 * So the custom pill and another one are never marked together.
 */
function TipPills({ tipOptions }: BoostTipsProps) {
  const t = useTranslate();
  const [showCustomModal, setShowCustomModal] = useState(false);
  const { selectTip, isCustomSelected, filteredTipOptions, ...tips } = useBoostTips(tipOptions);
  // Pressing the selected custom pill sets the tip to 0 and opens nothing. To change one custom
  // amount into another therefore takes two presses, one to clear it and one to open the modal.
  const handleCustomTagPress = () => (isCustomSelected ? tips.handleTipChange(0) : setShowCustomModal(true));
  return (
    <>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ gap: 8 }}
      >
        {filteredTipOptions.map(amount => (
          <TipTag
            key={amount}
            value={amount}
            text={transformLabel(amount)}
            selected={amount === selectTip && !isCustomSelected}
            onPress={() => tips.handleTipTagPress(amount)}
          />
        ))}
        <TipTag
          value="Custom"
          text={isCustomSelected ? transformLabel(selectTip) : t(boostTexts.Custom)}
          selected={isCustomSelected}
          onPress={handleCustomTagPress}
        />
      </ScrollView>
      <CustomTipModal
        visible={showCustomModal}
        onClose={() => setShowCustomModal(false)}
        onSubmit={tips.handleCustomTip}
        titleKey={amountTexts.AddAmount}
        descriptionKey={amountTexts.OneHundredPercentOfTheAmountGoesDirectlyToDrivers}
        submitKey={amountTexts.AddAmount}
        warningKeys={AMOUNT_WARNING_KEYS}
      />
    </>
  );
}

/** The tip part of the boost card. Its heading tells of the tip that drivers see now, not of the draft's. */
export function BoostTips({ tipOptions, smartTipValue, smartTipReason }: BoostTipsProps) {
  const theme = useTheme();
  // A tip of 0 counts like none here, so the heading then offers to add one.
  const customerTip = useAppSelector(state => selectCustomerTip(state));
  // The slider and the pills are different components, so if the setting changes, React mounts the
  // other one afresh and the open state of the modal is lost.
  const Choice = useSliderOrPill().sliderOnSearch ? TipSlider : TipPills;
  // A suggestion shows only if it is among the options. With 10, 20 and 30 to choose from, a
  // suggested 25 gives neither the hint nor its reason.
  return (
    <View style={theme.style('gap-2')}>
      <View>
        <Text
          textKey={customerTip ? boostTexts.TipAdded : boostTexts.OfferAdditionalFare}
          args={[tipAmount(customerTip ?? 0), CURRENCY_SYMBOL.value]}
          type="subhead-3"
        />
        {smartTipValue !== undefined && tipOptions.includes(smartTipValue) && (
          <>
            <View style={theme.style('flex-row items-center gap-1')}>
              <LineIcon name="bolt" size={14} color={theme.success} />
              <Text
                textKey={boostTexts.SmartTipHint}
                args={[transformLabel(smartTipValue)]}
                type="body-4"
                tone="success"
              />
            </View>
            {!!smartTipReason && <Text textWithoutTranslation={smartTipReason} type="body-4" tone="muted" />}
          </>
        )}
      </View>
      <Choice tipOptions={tipOptions} />
    </View>
  );
}
