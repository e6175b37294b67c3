import { Asset } from 'expo-asset';

/** Where a file of the developer tools is served. A release holds none of them. */
export const addressOf = (file: number) =>
  new URL(Asset.fromModule(file).uri, globalThis.location?.href ?? 'https://assets.mock').href;
