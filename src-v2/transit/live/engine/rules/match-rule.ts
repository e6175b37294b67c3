import type { Legs, LiveJourneyLeg, UserState } from '../../../journey/live-leg';
import type { VehicleState } from '../../../legs/vehicle-state';
import type { TransitMode } from '../../../modes/modes';
import type { JourneyHandlerContext } from '../handlers/handler-context';

/** A situation of the current leg, and what is shown in it. A list that is left out lets everything pass. */
export interface JourneyRule<Content> {
  transitModes?: readonly TransitMode[];
  userStates?: readonly UserState[];
  vehicleStates?: readonly VehicleState[];
  condition?(leg: LiveJourneyLeg, legs: Legs): boolean;
  handler(leg: LiveJourneyLeg, context: JourneyHandlerContext): Content;
}

const allows = <T>(list: readonly T[] | undefined, value: T) => !list || list.includes(value);

/** The rules that fit the current leg, in their order. */
export const matchingRules = <Content>(
  rules: readonly JourneyRule<Content>[],
  { currentLeg: leg, allLegs }: JourneyHandlerContext,
) =>
  rules.filter(
    rule =>
      allows(rule.transitModes, leg.transitMode) &&
      allows(rule.userStates, leg.userState) &&
      allows(rule.vehicleStates, leg.vehicleState) &&
      (rule.condition?.(leg, allLegs) ?? true),
  );

/** What the first fitting rule shows. */
export const applyRules = <Content>(rules: readonly JourneyRule<Content>[], context: JourneyHandlerContext) =>
  matchingRules(rules, context)[0]?.handler(context.currentLeg, context);
