import { deleteItem, getStringItem, setStringItem } from '@/app/storage/storage';

export const PUBLIC_TRANSPORT_DATA_KEY = 'public_transport_data_v26';
const VERSION_KEY = 'public_transport_config_version';
const CITY_KEY = 'public_transport_city';

/** A city's stations and routes as the device keeps them. */
export interface StoredNetwork {
  city: string;
  version: string;
  /** The snapshot as JSON. */
  text: string;
}

/** The snapshot among the device's small values. */
export const storedNetwork = {
  read(): StoredNetwork | undefined {
    const version = getStringItem(VERSION_KEY);
    const text = version && getStringItem(PUBLIC_TRANSPORT_DATA_KEY);
    return text ? { city: getStringItem(CITY_KEY) ?? '', version, text } : undefined;
  },

  write({ city, version, text }: StoredNetwork) {
    // Should the new copy not fit, the old one must not stay behind under the new version.
    storedNetwork.remove();
    setStringItem(PUBLIC_TRANSPORT_DATA_KEY, text);
    if (city) setStringItem(CITY_KEY, city);
    setStringItem(VERSION_KEY, version);
  },

  remove() {
    for (const key of [VERSION_KEY, PUBLIC_TRANSPORT_DATA_KEY, CITY_KEY] as const) deleteItem(key);
  },
};
