import { decodeAgain } from '@/links/parse-link';

const names = [
  'gclid',
  'utm_source',
  'utm_medium',
  'utm_campaign',
  'utm_term',
  'utm_content',
  'utm_creative_format',
] as const;

/** Which campaign a link belongs to. */
export type UtmParams = Partial<Record<(typeof names)[number] | 'campaignId' | 'deviceId', string>>;

/** What a link says of its campaign; nothing when it says none of it. */
export function extractUtmParams({ searchParams }: URL): UtmParams | undefined {
  const read = (name: string) => {
    const value = searchParams.get(name);
    return value ? decodeAgain(value) : undefined;
  };
  const utm: UtmParams = {
    ...Object.fromEntries(names.map(name => [name, read(name)])),
    campaignId: read('utm_campaign') ?? read('id'),
    deviceId: read('advertisementId') ?? read('deviceId'),
  };
  return Object.values(utm).some(Boolean) ? utm : undefined;
}

/** The place that a campaign's link names, as it is written there. */
export const getUtmLatLon = ({ searchParams }: URL) => ({
  pandalLat: searchParams.get('pandalLat') ?? undefined,
  pandalLon: searchParams.get('pandalLon') ?? undefined,
});
