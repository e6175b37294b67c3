/*
 * Draws a row of equally wide columns, each with an icon above a centred caption, and a thin line
 * between neighbours. Two benefits are fixed, while the one about support depends on the app
 * config and on the type of the ride.
 */
import { Fragment } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { hasSupportAhead, type ScheduledRideType } from '../../shared/ride-kind';

export const benefitTexts = defineTexts({
  ScheduleAheadBenefitsTitle: 'Why book ahead',
  GuaranteedPickup: 'Guaranteed pickup',
  PriorityCustomerSupport: 'Priority support',
  TopRatedDrivers: 'Top-rated drivers',
});

interface Benefit {
  /**
   * The type follows the table of texts, so a text that is added there can be used here at once.
   * The row also takes it as the React key, so no two benefits may share one.
   */
  textKey: (typeof benefitTexts)[keyof typeof benefitTexts];
  icon: LineIconName;
}

const guaranteedPickup: Benefit = { textKey: benefitTexts.GuaranteedPickup, icon: 'shield' };
const prioritySupport: Benefit = { textKey: benefitTexts.PriorityCustomerSupport, icon: 'phone' };
const topRatedDrivers: Benefit = { textKey: benefitTexts.TopRatedDrivers, icon: 'star' };

/** What riders gain by booking ahead. */
export function ScheduleAheadBenefitsRow({ rideType }: { rideType: ScheduledRideType }) {
  const theme = useTheme();
  const { supportCallNumber, supportCallFareProducts } = useAppSelector(selectAppConfig).uiConfig;
  // Without a number to call, support isn't promised, whatever the type of the ride.
  const hasSupport = !!supportCallNumber && hasSupportAhead(rideType, supportCallFareProducts);
  // Support goes in the middle, so the row has two or three columns. The separator comes before
  // each column but the first: three columns have two lines.
  const benefits = [guaranteedPickup, ...(hasSupport ? [prioritySupport] : []), topRatedDrivers];
  return (
    <View testID="schedule-benefits" style={theme.style('flex-row items-stretch')}>
      {benefits.map(({ textKey, icon }, i) => (
        <Fragment key={textKey}>
          {i > 0 && <View testID="benefit-separator" style={theme.style('w-px bg-line')} />}
          <View style={theme.style('flex-1 items-center gap-2 px-2')}>
            <View style={theme.style('w-10 h-10 rounded-full items-center justify-center bg-successSoft')}>
              <LineIcon name={icon} size={20} color={theme.success} />
            </View>
            <Text textKey={textKey} type="body-7" tone="muted" style={{ textAlign: 'center' }} />
          </View>
        </Fragment>
      ))}
    </View>
  );
}
