import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { safetyTexts } from '../safety-texts';
import { endSos } from './mark-safe';
import { sosCalls, untracked } from './sos-endpoints';
import { selectSos } from './sos-slice';

const ASK_EVERY_MS = 19_000;

let asked: { sosId: string; at: number } | undefined;

/** The safety team can resolve an SOS, too. Only that answer ends it here, never a failure. */
export async function endSosIfResolved() {
  const { sosId } = selectSos(store.getState());
  if (!sosId || (asked?.sosId === sosId && Math.abs(Date.now() - asked.at) < ASK_EVERY_MS)) return;
  asked = { sosId, at: Date.now() };
  const { data } = await dispatch(sosCalls.sosSosIdTrackingGet.initiate({ sosId }, untracked));
  const now = selectSos(store.getState());
  if (!data || !['Resolved', 'MockResolved'].includes(data.status)) return;
  if (now.sosId !== sosId || now.isMarkingSafe) return;
  endSos();
  showToast(safetyTexts.SosWasResolved, { durationMs: 8000 });
}
