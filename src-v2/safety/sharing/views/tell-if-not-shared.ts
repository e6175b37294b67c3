import { showToast } from '@/design/toast/show-toast';
import { sharingTexts } from './sharing-texts';

/** Whoever sends somebody a link relies on being followed, and learns when it wasn't sent. */
export async function tellIfNotShared(shared: Promise<boolean>) {
  if (!(await shared)) showToast(sharingTexts.SharingFailed, { tone: 'danger' });
}
