import { newId } from '@/platform/ids/new-id';

/** Marks all calls to the backend that belong to one run of the app. */
export const sessionId = newId();
