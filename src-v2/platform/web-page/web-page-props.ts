import type { Ref } from 'react';

interface WebPageHandle {
  reload(): void;
}

export interface WebPageProps {
  /** A web address: nothing else is opened, least of all a script. */
  url: string;
  ref?: Ref<WebPageHandle>;
  onLoad?: () => void;
  /** Browsers don't tell when a page inside the app can't be reached. */
  onError?: () => void;
}

export const isHttpUrl = (text: string) => /^https?:\/\/[^\s/]/i.test(text);
