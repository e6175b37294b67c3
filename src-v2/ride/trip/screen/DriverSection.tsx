import { lazyHelper } from '@/app/routes/lazy-screen';
import { useRide } from '@/booking/use-ride';
import { DriverCardSlot } from '../../driver/DriverCardSlot';

interface DriverSectionProps {
  bookingId: string;
}

const RideCheckBanner = lazyHelper<DriverSectionProps>(
  'The rider is asked nothing about the ride:',
  async () => (await import('../../safety/checks/banners/RideCheckBanner')).RideCheckBanner,
);

/** Who drives. On board, also what the rider is asked about the ride: further down nobody would see it. */
export function DriverSection({ bookingId }: DriverSectionProps) {
  const { ride } = useRide(bookingId);
  return (
    <>
      <DriverCardSlot bookingId={bookingId} />
      {ride?.status === 'INPROGRESS' && <RideCheckBanner bookingId={bookingId} />}
    </>
  );
}
