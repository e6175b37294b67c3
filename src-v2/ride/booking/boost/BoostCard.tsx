/*
 * Lays out the draft of a boost: tips when the flag is on and there are some to offer, then the
 * vehicle tags, a note from remote configuration and a carousel about women drivers. The card
 * keeps no state of its own; hooks and store selectors supply what it shows. Vehicle choices pass
 * through useBoostVehicles into BookAnyCard.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { InfoCircleIcon } from '@/design/icons/InfoCircleIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useRemoteEntryByLanguage } from '@/i18n/remote-by-language';
import { isWomenDriverTier } from '../../search/options/service-tiers';
import { selectIsBeingBooked, selectSelectedPricingItems } from '../../search/record/search-selectors';
import { BoostTips } from '../tip/BoostTips';
import { useBoostTipOptions } from '../tip/use-boost-tip-options';
import { BookAnyCard } from './BookAnyCard';
import { boostTexts } from './boost-texts';
import { TeshvaliOmrunInfoCarousel } from './TeshvaliOmrunInfoCarousel';
import { useBoostData } from './use-boost-data';
import { useBoostOpened } from './use-boost-opened';
import { useBoostVehicles } from './use-boost-vehicles';

function BoostVehicles() {
  // What the hook returns besides these two is spread onto BookAnyCard, so its remaining field
  // names have to match that component's props.
  const { vehicleOptions, selectedExpandedData, ...choice } = useBoostVehicles();
  return (
    <View style={{ gap: 14 }}>
      <Text textKey={boostTexts.AddMoreVehicles} type="subhead-3" />
      <BookAnyCard
        options={vehicleOptions}
        selectedIds={selectedExpandedData}
        allowMultipleSelect
        {...choice}
      />
    </View>
  );
}

/**
 * Where the rider puts a boost together: a tip and more vehicles. `isBelow` while it
 * takes a press to come into sight.
 */
export function BoostCard({ isBelow = false }: { isBelow?: boolean }) {
  // Receives true only while the card is in sight without a press, which is the opposite of
  // isBelow.
  useBoostOpened(!isBelow);
  const theme = useTheme();
  const { lookingForRidesTipEnabled } = useAppSelector(selectNewFeatureFlags);
  // The tips depend on the ids selected in the boost data. The hook runs even when the flag hides
  // the tips, because hooks may not be called conditionally.
  const tips = useBoostTipOptions(useBoostData().selectedPricingItemIds);
  const boostCardSelectionText = useRemoteEntryByLanguage('boost_card_selection_text');
  // While this holds, the bordered box takes no touches, so tips and tags cannot be tapped during
  // sending. The note and the carousel lie outside that box and are not affected.
  const isSending = useAppSelector(selectIsBeingBooked);
  // Needs both the configuration switch and at least one selected item of such a tier; with no
  // items, some() gives false.
  const hasTeshvaliOmrunTier = useAppSelector(
    state =>
      selectAppConfig(state).uiConfig.teshvaliOmrunConfig.showInfoCarousel &&
      selectSelectedPricingItems(state).some(isWomenDriverTier),
  );
  return (
    <View testID="boost-card" style={theme.style('gap-3')}>
      <View
        pointerEvents={isSending ? 'none' : 'auto'}
        style={theme.style('p-4 gap-3 rounded-2xl border border-line')}
      >
        {lookingForRidesTipEnabled && tips.tipOptions.length > 0 && (
          <>
            <BoostTips {...tips} />
            <View style={theme.style('border-t border-dashed border-line')} />
          </>
        )}
        <BoostVehicles />
      </View>
      {typeof boostCardSelectionText === 'string' && !!boostCardSelectionText && (
        <View style={theme.style('flex-row items-center gap-1.5 px-1')}>
          <InfoCircleIcon />
          <Text
            textWithoutTranslation={boostCardSelectionText}
            type="body-6"
            tone="muted"
            numberOfLines={1}
            style={{ flex: 1 }}
          />
        </View>
      )}
      {hasTeshvaliOmrunTier && <TeshvaliOmrunInfoCarousel />}
    </View>
  );
}
