import type { SpecialZoneGateInfo } from '@/api/entities/places/places';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import type { PickupGate, SpecialLocation } from '@/app/session/places';
import { transformLanguage } from '@/i18n/languages';
import { remoteConfig } from '@/platform/remote-config/remote-config';

/** One step on the rider's way to a gate. */
export interface PickupInstruction {
  image: string;
  title: string;
}

/** Steps by language, then by the place, then by its gate. */
type Instructions = Partial<
  Record<string, Partial<Record<string, Partial<Record<string, PickupInstruction[]>>>>>
>;

const readInstructions = (key: string) =>
  safeJsonParse<Instructions | null>(remoteConfig.getText(key), null, key) ?? {};

export const buildSpecialZoneGateInfo = (
  zone?: Pick<SpecialLocation, 'id'> | null,
  gate?: Pick<PickupGate, 'id'> | null,
): SpecialZoneGateInfo => ({ specialLocationId: zone?.id, gateId: gate?.id });

interface GateQuestion {
  /** The names by which older configuration knows the gate. */
  locationName?: string;
  gateName?: string;
  language?: string | null;
  gateInfo?: SpecialZoneGateInfo;
}

/** How to walk to a gate of an airport, a station or a mall: in the rider's language, else in English. */
export function getPickupInstructions(question: GateQuestion): readonly PickupInstruction[] {
  const { locationName = '', gateName = '', language, gateInfo = {} } = question;
  const byId = readInstructions('pickup_instructions_v3');
  const byName = readInstructions('pickup_instructions_v2');
  for (const code of new Set([transformLanguage(language), 'en'])) {
    const steps =
      byId[code]?.[gateInfo.specialLocationId ?? '']?.[gateInfo.gateId ?? ''] ??
      byName[code]?.[locationName]?.[gateName];
    if (steps) return steps;
  }
  return [];
}
