import { hasPendingRequests, syncPendingRequests } from '@/app/http/connection/pending-requests';

/** Sends what waits for a better connection. The calls' modules load only when something waits. */
export async function sendPendingRequests() {
  if (!hasPendingRequests()) return;
  await import('@/app/endpoints/feedback');
  await syncPendingRequests();
}
