/*
 * Chooses, from a leg's transit mode and user state, the strategies that may describe the rider
 * now or later on. Two tables give the waiting and the riding strategy by mode, and
 * getStrategiesForLeg lines them up in the order in which a rider passes through them. A mode
 * without an entry falls back to DefaultStrategy, which never fits.
 */
import { isConnected, type LiveJourneyLeg } from '../../../journey/live-leg';
import { checkTaxiLeg, type TransitMode } from '../../../modes/modes';
import {
  BusInVehicleStrategy,
  MetroInVehicleStrategy,
  TrainInVehicleStrategy,
} from './in-vehicle-strategies';
import type { LegStateStrategy } from './strategy';
import { DefaultStrategy, ExitStationStrategy, TaxiStrategy, WalkStrategy } from './street-strategies';
import { BusWaitingStrategy, MetroWaitingStrategy } from './waiting-strategies';

type ByMode = Partial<Record<TransitMode, LegStateStrategy>>;

const waitingStrategies: ByMode = {
  BUS: BusWaitingStrategy,
  METRO: MetroWaitingStrategy,
  SUBWAY: MetroWaitingStrategy,
};
/**
 * SUBWAY shares the metro's waiting strategy but not its riding one.
 */
const inVehicleStrategies: ByMode = {
  BUS: BusInVehicleStrategy,
  METRO: MetroInVehicleStrategy,
  SUBWAY: TrainInVehicleStrategy,
};

export const StrategyManager = {
  getDefaultStrategy: () => DefaultStrategy,
  getWaitingStrategy: (mode: TransitMode) => waitingStrategies[mode] ?? DefaultStrategy,
  getInVehicleStrategy: (mode: TransitMode) => inVehicleStrategies[mode] ?? DefaultStrategy,

  /** The situations that a leg is in or can go on to. The first is the one that it is in. */
  getStrategiesForLeg(leg: LiveJourneyLeg, nextLeg?: LiveJourneyLeg): LegStateStrategy[] {
    const { transitMode: mode, userState } = leg;
    if (mode === 'WALK') return [WalkStrategy];
    if (checkTaxiLeg(mode)) return [TaxiStrategy];
    // A leg connected to the next one has no exit, so in EXITSTATION it gets an empty list.
    const exit = isConnected(leg, nextLeg) ? [] : [ExitStationStrategy];
    if (userState === 'EXITSTATION') return exit;
    const inVehicle = StrategyManager.getInVehicleStrategy(mode);
    // An unconnected BUS leg in WAITING gets waiting, riding and exit; once INVEHICLE, waiting is
    // no longer among them.
    return userState === 'INVEHICLE'
      ? [inVehicle, ...exit]
      : [StrategyManager.getWaitingStrategy(mode), inVehicle, ...exit];
  },
};
