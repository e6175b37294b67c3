import type { AppName } from '@/app/session/app-names';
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

/** What each edition lays over the common record. */
export const defaultAppSystemConfig: Record<AppName, EditionConfig> = {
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
