/*
 * Looks up translated labels for the names of tiers and kinds of ride. Two tables extend one
 * common set of tiers, and labelFrom ties each to a lookup function of its own.
 */
import type { TextKey } from '@/i18n/english';
import { getTranslationString } from '@/i18n/translate';
import { ticketTexts as texts } from '../ticket-texts';

type Labels = Partial<Record<string, TextKey>>;

const tiers: Labels = {
  ORDINARY: texts.OrdinaryType,
  AC: texts.ACType,
  NON_AC: texts.NonACType,
  EXPRESS: texts.ExpressType,
  SPECIAL: texts.SpecialType,
  DELUXE: texts.DeluxeType,
};

const kinds: Labels = {
  ...tiers,
  SWITCH: texts.SwitchType,
  DIRECT: texts.DirectType,
  FIRST_CLASS: texts.FirstClassType,
  SECOND_CLASS: texts.SecondClassType,
  THIRD_CLASS: texts.ThirdClassType,
  EXECUTIVE: texts.DeluxeType,
};

/**
 * EXECUTIVE has its own text here, while the other table shows it as Deluxe, so the two can't be
 * merged.
 */
const validIn: Labels = {
  ...tiers,
  EXECUTIVE: texts.Executive,
  'ORDINARY BUSES': texts.OrdinaryBuses,
  'EXPRESS BUSES': texts.ExpressBuses,
};

const labelFrom = (labels: Labels) => (name: string) => {
  // Case doesn't matter: "Ordinary Buses" finds ORDINARY BUSES. A name without an entry comes back
  // exactly as it was given, so an unknown tier still shows something.
  const key = labels[name.toUpperCase()];
  return key ? getTranslationString(key) : name;
};

export const getTransitMetaInfoLabel = labelFrom(kinds);
export const getTicketValidInLabel = labelFrom(validIn);

/** @public No screen lists the tiers yet. */
export const BUS_TIERS = [
  { name: 'Ordinary', value: 'ORDINARY' },
  { name: 'Express', value: 'EXPRESS' },
  { name: 'Deluxe', value: 'EXECUTIVE' },
  { name: 'AC', value: 'AC' },
] as const;

/** @public No screen lists the tiers yet. */
export const SUBWAY_TIERS = [
  { name: 'First Class', value: 'FIRST_CLASS' },
  { name: 'Second Class', value: 'SECOND_CLASS' },
] as const;
