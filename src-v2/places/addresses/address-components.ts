import type { AddressResp } from '@/api/entities/places/place-search';
import { isPlusCodeToken } from './plus-codes';

const hasType = ({ types }: AddressResp, wanted: readonly string[]) =>
  types.some(type => wanted.includes(type));

const isName = (name: string) => name.trim() !== '' && !isPlusCodeToken(name);

/** The name of the first component that has one of the types and a real name. */
export function componentName(
  components: readonly AddressResp[] | undefined,
  ...types: string[]
): string | undefined {
  const found = components?.find(part => hasType(part, types) && isName(part.longName));
  return found?.longName;
}

interface AreaTier {
  types: readonly string[];
  /** Says enough by itself where it is known. */
  isSufficient: boolean;
}

const areaTiers: readonly AreaTier[] = [
  { types: ['sublocality', 'sublocality_level_1', 'sublocality_level_2'], isSufficient: true },
  { types: ['neighborhood'], isSufficient: false },
  { types: ['locality', 'postal_town'], isSufficient: true },
  { types: ['administrative_area_level_3', 'administrative_area_level_2'], isSufficient: true },
];

const MAX_SUBLOCALITIES = 2;
const levelOf = ({ types }: AddressResp) =>
  Number(types.find(type => type.startsWith('sublocality_level_'))?.at(-1) ?? 1);

/** A short name of the area in which an address lies: "Koramangala, 4th Block". */
export function walkAreaTiers(components: readonly AddressResp[]): string {
  const names: string[] = [];
  for (const { types, isSufficient } of areaTiers) {
    let found = components.filter(part => hasType(part, types) && isName(part.longName));
    if (types.includes('sublocality')) {
      found = found.sort((a, b) => levelOf(a) - levelOf(b)).slice(0, MAX_SUBLOCALITIES);
    }
    for (const { longName } of found) if (!names.includes(longName)) names.push(longName);
    if ((isSufficient && found.length > 0) || names.length >= 2) break;
  }
  return names.join(', ');
}
