/*
 * Chooses the pill's words, and the code it shows, from the stage of the ride. The stage table
 * sorts stages into a few pill kinds, and the codes passed in refine the result.
 */
import { defineTexts } from '@/i18n/define-texts';
import type { TextKey } from '@/i18n/english';
import { RideStatus } from '../../stage/ride-status';
import { isEndUnheardAt, stageTable } from '../../stage/stage-table';
import { laterCodeTexts } from '../header/later-code-texts';

const texts = defineTexts({ ShareReturnOtpWithDriver: 'Return code', YourLastRide: 'Your last ride' });

/**
 * Exceptions only: any other stage of the PICKUP kind falls back to DriverOnTheWay.
 */
const pickupLabels: Partial<Record<RideStatus, TextKey>> = {
  // The driver of a ride for later may not have set out yet, and may never come.
  [RideStatus.YOUR_RIDE_IS_ASSIGNED]: 'DriverAssigned',
  [RideStatus.DRIVER_SENT_AWAY]: 'LookingForAnotherDriver',
};

/** What the pill says of a ride; nothing when there is nothing to say. */
export function pillContentOf(stage: RideStatus, startCode?: string, returnCode?: string) {
  // Comes before the table lookup, so such a stage gets these words and no code, even if a return
  // code was passed.
  if (isEndUnheardAt(stage)) return { kind: 'IN_RIDE', labelTextKey: texts.YourLastRide } as const;
  switch (stageTable[stage].pill) {
    case 'ARRIVED':
      return {
        kind: 'ARRIVED',
        labelTextKey: 'DriverArrivedExclaim',
        labelArgs: [{ type: 'TRANSLATION', key: 'DriverArrived' }],
        otpCode: startCode,
      } as const;
    case 'PICKUP':
      return {
        kind: 'PICKUP',
        labelTextKey: pickupLabels[stage] ?? 'DriverOnTheWay',
      } as const;
    case 'IN_RIDE':
      // A return code takes the place of the plain in-ride words.
      if (returnCode) {
        return {
          kind: 'RETURN_OTP',
          labelTextKey: texts.ShareReturnOtpWithDriver,
          accessibilityLabelText: laterCodeTexts.ReturnCodeHint,
          otpCode: returnCode,
        } as const;
      }
      return {
        kind: 'IN_RIDE',
        labelTextKey: 'RideInProgress',
      } as const;
    default:
      return undefined;
  }
}
/**
 * Derived from the "as const" results above, so it is a union told apart by kind and follows any
 * change to them.
 */
export type PillContent = NonNullable<ReturnType<typeof pillContentOf>>;
