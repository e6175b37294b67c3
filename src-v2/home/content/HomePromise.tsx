import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { tailwind } from '@/design/styling/utility-classes';
import { type DefinedTextKey, defineTexts } from '@/i18n/define-texts';
import { PledgeContent } from '@/ride/driver/profile/PledgeContent';

const texts = defineTexts({
  SafetyPledge: 'Every driver is verified, every ride can be shared, and help is one tap away.',
  NoExtraFarePledge: 'You pay the fare you see. Drivers never ask for more.',
});
/** By the name that the edition's record gives. */
const pledges: Partial<Record<string, DefinedTextKey>> = texts;

/** What the company promises its riders, for the homes of cities that show no banners. */
export function HomePromise() {
  const { enabled, pledgeTextKey } = useAppSelector(
    state => selectAppConfig(state).uiConfig.promiseCardConfig.pledgeConfig,
  );
  const textKey = pledges[pledgeTextKey];
  if (!enabled || !textKey) return null;
  return (
    <View style={tailwind.style('px-4 pt-4 pb-6')}>
      <PledgeContent pledgeTextKey={textKey} />
    </View>
  );
}
