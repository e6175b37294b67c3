import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import type { useRideRating } from '../use-ride-rating';

export interface ReviewAndFeedbackProps extends ReturnType<typeof useRideRating> {
  booking: BookingAPIEntity;
  ride: RideAPIEntity;
  isSending: boolean;
  onSend(): void;
  onSkip(): void;
  onOpenDetails(): void;
  /** Called to leave the screen from the thanks that follow a rating. */
  onFinish(): void;
}
