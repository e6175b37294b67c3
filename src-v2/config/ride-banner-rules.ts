/*
 * Decides by city whether a banner shows and whether an answer to it raises a ticket. Both hand
 * one rule to `admitsCity`, or undefined where the settings lack it.
 */
import { admitsCity } from './remote-defaults/city-rule';
import type { defaultBannerPopupsConfig } from './remote-defaults/ride/ride-banners';

export type BannerPopupsConfig = Partial<typeof defaultBannerPopupsConfig>;
/**
 * Ticket creation is no banner: its entry holds one rule per ticket kind.
 */
type Banner = Exclude<keyof BannerPopupsConfig, 'bannerTicketCreationConfig'>;
type TicketKind = keyof typeof defaultBannerPopupsConfig.bannerTicketCreationConfig;

export const isBannerVisibleForCity = (city: string, banner: Banner, config: BannerPopupsConfig) =>
  admitsCity(config[banner], city);

/** Whether the answer to a banner raises a support ticket in that city. */
export const isTicketCreationEnabledForCity = (city: string, kind: TicketKind, config: BannerPopupsConfig) =>
  admitsCity(config.bannerTicketCreationConfig?.[kind], city);
