import type { Ref } from 'react';

interface WebPageHandle {
  reload(): void;
}

export interface WebPageProps {
  /** A web address: nothing else is opened, least of all a script. */
  url: string;
  /** Names the page for screen readers in place of its address, which may hold secrets. */
  title?: string;
  ref?: Ref<WebPageHandle>;
  /**
   * Fits a page that wasn't made for phones to the screen, and lets the rider zoom
   * it. Browsers do so themselves.
   */
  isDocument?: boolean;
  /** Refuses links and redirects. In the browser they stay inside the frame's sandbox. */
  staysOnPage?: boolean;
  onLoad?: () => void;
  /** Browsers don't tell when a page inside the app can't be reached. */
  onError?: () => void;
}

export const isHttpUrl = (text: string) => /^https?:\/\/[^\s/]/i.test(text);
