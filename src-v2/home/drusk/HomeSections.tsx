/*
 * Lays out the part of the transit home below the search as one column. Two sections, the usual
 * trips and the buses at the stop, get their code through dynamic imports wrapped by `section`,
 * and each sits in a named slot. `isRestricted` disables the services grid and leaves both
 * sections out of the tree.
 */
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { HomeUpiBannerSlot } from '@/payments/payment-slots';
import { whenTransportDataIsThere } from '@/transit/network/transport-data-store';
import { section } from '../content/home-modules';
import { SectionSlot } from '../content/section/SectionSlot';
import { RidersOwn } from '../held/RidersOwn';
import { ServicesGrid } from './tiles/ServicesGrid';

const MorningTripsSection = section(async () => {
  // The import comes first and the wait for transport data second; the component is handed over
  // after both.
  const { MorningTripsSection } = await import('../usual-trips/MorningTripsSection');
  // Its trips name their routes.
  await whenTransportDataIsThere();
  return MorningTripsSection;
});
const BusesAtStop = section(async () => (await import('./BusesAtStop')).BusesAtStop);

/** What the sheet of the transit home shows below its search, from the top down. */
export function HomeSections({ isRestricted }: { isRestricted: boolean }) {
  return (
    <View style={tailwind.style('pt-5')}>
      <RidersOwn />
      <ServicesGrid isDisabled={isRestricted} />
      <HomeUpiBannerSlot />
      {!isRestricted && (
        <>
          <SectionSlot name="USUAL_TRIPS">
            <MorningTripsSection />
          </SectionSlot>
          <SectionSlot name="NEARBY_BUSES">
            <BusesAtStop />
          </SectionSlot>
        </>
      )}
    </View>
  );
}
