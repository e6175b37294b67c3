/*
 * Opens the safety setup by screen name, at its start or at a given stage. The trusted contacts go
 * through the choice of screen in openSafetySetup, while the videos name safetyScreenV2 directly,
 * whatever the config says.
 */
import { openByName } from '@/app/routes/open-by-name';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';

/** Opens the edition's safety setup, at its start or at one of its stages. */
export function openSafetySetup(
  params: { safetyStageId?: string; activeTab?: string } = {},
  { pop = false } = {},
) {
  // Read from the store at each call, so a config that changes later still counts.
  const { enableNewSafetyUI } = selectAppConfig(store.getState()).sosConfig;
  openByName({ screen: enableNewSafetyUI ? 'safetyScreenV2' : 'safetyScreen', params, pop });
}

export const openTrustedContacts = () => openSafetySetup({ safetyStageId: 'trustedContacts' });

export const openSafetyVideos = () =>
  void openByName({
    screen: 'safetyScreenV2',
    params: { safetyStageId: 'safetyVideos', activeTab: 'measures' },
  });
