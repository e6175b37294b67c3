import { createContext, type ReactNode } from 'react';
import { type RideFundraisingController, useRideFundraising } from './use-ride-fundraising';

export const FundraisingContext = createContext<RideFundraisingController | undefined>(undefined);

/** Lets the rider give to the driver's health insurance, by the banner and the sheets inside it. */
export const RideFundraising = ({ bookingId, children }: { bookingId: string; children: ReactNode }) => (
  <FundraisingContext value={useRideFundraising(bookingId)}>{children}</FundraisingContext>
);
