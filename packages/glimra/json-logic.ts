import jsonLogic, { type RulesLogic } from 'json-logic-js';

export const applyJsonLogic = jsonLogic.apply;

export const evaluateCondition = (rule: RulesLogic, data?: unknown) =>
  Boolean(jsonLogic.apply({ '!!': [rule] }, data));
