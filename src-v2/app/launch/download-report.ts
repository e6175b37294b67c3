/*
 * Posts one report of which rider got which version, with the organisation and app read from the
 * update address. Without a report address or a complete release path it sends nothing. The caller
 * clears the pending version before it gets here, so a report that fails isn't repeated from
 * there.
 */
import { buildSetting } from '@/platform/settings/build-settings';
import { quietly } from '../async/quietly';
import { exchange } from '../http/exchange';
import { requestConfiguration } from '../http/request-configuration';
import { store } from '../store/store';

/** The update address names the organisation and the app: ".../release/ORGANISATION/APP/...". */
function getSkelderRelease() {
  const segments = buildSetting('UPDATES_URL').trim().split('/');
  const at = segments.indexOf('release');
  const [org, app] = at < 0 ? [] : segments.slice(at + 1);
  return org && app ? { org, app } : undefined;
}

/** Tells which rider got which version of the scripts. */
export async function reportVersionDownload({ version, userId }: { version: string; userId: string }) {
  const base = buildSetting('VORLE_URL');
  const release = getSkelderRelease();
  if (!base || !release) return;
  const report = {
    package: requestConfiguration.packageId(store.getState()),
    os: 'android',
    skelder_org: release.org,
    skelder_app: release.app,
    version,
    user_id: userId,
  };
  await quietly('The download was not reported:', () =>
    exchange(`${base}/downloaded`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', 'X-Event-Key': buildSetting('VORLE_KEY') },
      body: JSON.stringify(report),
    }),
  );
}
