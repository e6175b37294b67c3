/*
 * Builds the addresses of remote pictures, either on a given host or on the edition's asset
 * domain, with the build's domain as fallback.
 */
import { DEFAULT_ASSET_DOMAIN } from './build-addresses';
import { APP_CONFIG } from './running-edition';

/**
 * A function, so the edition's config is read at each call and not once at loading. Only a missing
 * domain falls back; an empty one is used as it is.
 */
const getAssetDomain = (): string => APP_CONFIG.value.constants.assetDomain ?? DEFAULT_ASSET_DOMAIN;

/** The address of a picture; empty without a file name. */
export const getRemoteImageUrl = (host: string, folder: string, fileName?: string) =>
  fileName
    ? `https://${host.replace(/^https?:\/\//, '')}/${folder.replace(/^\/+|\/+$/g, '')}/${fileName}`
    : '';

const getRemoteImageSource = (host: string, folder: string, fileName?: string) => ({
  uri: getRemoteImageUrl(host, folder, fileName),
});

export const getDefaultRemoteImageUrl = (folder: string, fileName?: string) =>
  getRemoteImageUrl(getAssetDomain(), folder, fileName);

export const getDefaultRemoteImageSource = (folder: string, fileName?: string) =>
  getRemoteImageSource(getAssetDomain(), folder, fileName);
