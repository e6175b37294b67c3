import { defineTexts } from '@/i18n/define-texts';

export const activityTexts = defineTexts({
  DriverAssigned: 'Driver assigned',
  Ride: 'Ride',
});
