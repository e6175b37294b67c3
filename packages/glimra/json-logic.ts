import jsonLogic, { type RulesLogic } from 'json-logic-js';

/** @public For other apps that take the package. */
export const applyJsonLogic = jsonLogic.apply;

/** @public For other apps that take the package. */
export const evaluateCondition = (rule: RulesLogic, data?: unknown) =>
  Boolean(jsonLogic.apply({ '!!': [rule] }, data));
