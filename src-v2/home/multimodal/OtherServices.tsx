/*
 * Takes the city's services from the store, leaves out those that the home offers further up, and
 * shows the rest as wrapping tiles under a heading. A service's name is translated where a text
 * for its label is known; otherwise the label is shown as it came.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { selectServices } from '../services/service-option-list';
import { serviceNames, serviceTexts } from '../services/service-texts';
import { PrivateServiceCard } from './PrivateServiceCard';

/** The home's search and its ways of travelling lead there already. */
const offeredAbove: readonly string[] = ['INSTANT', 'VELKATRANSIT', 'BUS', 'METRO_V2', 'BUS_V2', 'SUBWAY'];

/** The city's services that the home offers nowhere else, such as cars by the hour. */
export function OtherServices() {
  const theme = useTheme();
  const t = useTranslate();
  // Tags must match exactly: `METRO_V2` is left out, while a tag that isn't in the list gets a
  // tile.
  const services = useAppSelector(selectServices).filter(
    ({ serviceTag }) => !offeredAbove.includes(serviceTag),
  );
  // Without this the heading would stand over an empty row.
  if (services.length === 0) return null;
  return (
    <View testID="other_services" style={theme.style('px-5 pt-6 gap-3')}>
      <Text textKey={serviceTexts.OurServices} type="subhead-700" accessibilityRole="header" />
      <View style={theme.style('flex-row flex-wrap gap-4')}>
        {services.map(({ label, description, ...service }) => (
          <PrivateServiceCard
            key={service.serviceTag}
            {...service}
            title={serviceNames[label] ? t(serviceNames[label]) : label}
            subtitle={description}
            testID={`other_service_${service.serviceTag.toLowerCase()}`}
          />
        ))}
      </View>
    </View>
  );
}
