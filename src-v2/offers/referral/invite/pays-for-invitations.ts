import type { AppConfig } from '@/config/editions/app-config';

type Payout = AppConfig['screenConfig']['referralPayoutConfig'];

/** Whether both friends earn from an invitation. Nothing is promised before the edition says how much. */
export const paysForInvitations = ({ enable, youGet, theyGet }: Payout) =>
  enable && youGet > 0 && theyGet > 0;
