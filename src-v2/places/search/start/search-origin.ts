import type { PlainScreenName } from '@/app/routes/screen-params';

/** The tab from which the search was started, when that isn't the home tab: "back" leads there again. */
export const searchOrigin: { tab?: PlainScreenName } = {};
