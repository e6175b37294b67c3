/*
 * Reads an edition's traits from its built-in record, with the common defaults as the fallback.
 */
import { type AppConfig, defaultAppConfigs, type EditionConfig } from './app-config';
import { defaultAppSystemConfig } from './edition-registry';

type Traits = AppConfig['traits'];

/**
 * Widened to any string key, so an unknown app name gives undefined.
 */
const records: Partial<Record<string, EditionConfig>> = defaultAppSystemConfig;

/** What an edition's built-in record says, for all its cities. */
export const builtInRecordOf = (appName: string) => records[appName]?.default ?? {};

/**
 * `??` lets a trait of false stand: ticketShowsBusCode of pallenRombu stays false.
 */
export const traitOf = <Name extends keyof Traits>(appName: string, name: Name): Traits[Name] =>
  (builtInRecordOf(appName).traits?.[name] as Traits[Name] | undefined) ?? defaultAppConfigs.traits[name];
