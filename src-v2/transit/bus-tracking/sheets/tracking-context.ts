/*
 * Shares one tracking model through React context. Without a provider the value is undefined, and
 * both hooks then throw.
 */
import { createContext, use } from 'react';
import type { BusTrackingModel } from '../model/derive-tracking';

/** Hands the model to the sheets of the screen's first design. */
export const BusTrackingProvider = createContext<BusTrackingModel | undefined>(undefined);

export function useBusTrackingModel(given?: BusTrackingModel) {
  // A given model wins, and the context is read only without one. React allows use in a condition,
  // unlike useContext.
  const model = given ?? use(BusTrackingProvider);
  if (!model) throw new Error('useBusTrackingModel needs a trackingModel prop or a BusTrackingProvider');
  return model;
}

export function useBusTracking() {
  const model = use(BusTrackingProvider);
  if (!model) throw new Error('useBusTracking must be used within a BusTrackingProvider');
  return model;
}
