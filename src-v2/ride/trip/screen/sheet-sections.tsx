import type { ComponentType } from 'react';
import type { RideStartSection } from '@/config/editions/defaults/ride-ui';
import { NumberConsentNotice } from '../consent/NumberConsentNotice';
import { FareCard } from '../details/FareCard';

interface SheetSectionProps {
  bookingId: string;
  /** Missing once the rider is on board. */
  onCancelRide?(): void;
}

/**
 * What stands below the driver in the ride's sheet, in the order of the edition's `rideStartSectionOrder`. A section
 * that isn't here shows nothing. The driver's card has its place on top.
 */
export const sheetSections: Partial<Record<RideStartSection, ComponentType<SheetSectionProps>>> = {
  numberConsent: NumberConsentNotice,
  fareCard: FareCard,
};
