/*
 * Gathers the records of all editions under their app names and lays the links that the build sets
 * over each one's default layer. The merge runs once, while the module loads, so readers of the
 * exported map get finished records and pay nothing per lookup.
 */
import type { AppName } from '@/app/session/app-names';
import { linksOfBuild } from '../build-addresses';
import { deepNestedMerge } from '../remote/deep-merge';
import type { EditionConfig } from './app-config';
import { corvaneConfig } from './corvane';
import { ferroxConfig } from './ferrox';
import { vHarnokRidesConfig } from './harnok-rides';
import { pallenRombuConfig } from './pallen-rombu';
import { rizozRombuConfig } from './rizoz-rombu';
import { rombuConfig } from './rombu';
import { rombuDuzarConfig } from './rombu-duzar';
import { ruzeduTaxiConfig } from './ruzedu-taxi';
import { sarnithConfig } from './sarnith';
import { ulvoConfig } from './ulvo';
import { kerelaTindelConfig } from './vazave-tindel';
import { velkaRombuConfig } from './velka-rombu';

/**
 * Typed by AppName, so an app name without a record here doesn't compile. Lookups go by the key,
 * which can differ from the import: vazaveTindel holds kerelaTindelConfig.
 */
const editions: Record<AppName, EditionConfig> = {
  velkaRombu: velkaRombuConfig,
  pallenRombu: pallenRombuConfig,
  rombuDuzar: rombuDuzarConfig,
  rombu: rombuConfig,
  corvane: corvaneConfig,
  vazaveTindel: kerelaTindelConfig,
  rizozRombu: rizozRombuConfig,
  sarnith: sarnithConfig,
  ulvo: ulvoConfig,
  ruzeduTaxi: ruzeduTaxiConfig,
  vHarnokRides: vHarnokRidesConfig,
  ferrox: ferroxConfig,
};

/**
 * The links are merged last so that they win, and constants they don't name stay. City layers pass
 * through the spread as they are.
 */
const withLinksOfBuild = (edition: EditionConfig): EditionConfig => ({
  ...edition,
  default: deepNestedMerge(edition.default, { constants: linksOfBuild }),
});

/**
 * What each edition lays over the common record. Links that the build sets take
 * the place of the edition's own.
 */
export const defaultAppSystemConfig = Object.fromEntries(
  Object.entries(editions).map(([name, edition]) => [name, withLinksOfBuild(edition)]),
) as typeof editions;
