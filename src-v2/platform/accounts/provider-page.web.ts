const CHANNEL = 'signed-in';

/** The page `signed-in.html` passes the answer in its address on to the app, and closes. */
export const returnAddress = () => new URL('/signed-in.html', window.location.origin).href;

/**
 * In the browser the provider's page is a window beside the app. Answers to other tabs have another state.
 */
export function answerOfPage(address: string, state: string): Promise<URLSearchParams | undefined> {
  const beside = window.open(address, CHANNEL, 'width=480,height=680');
  if (!beside) return Promise.reject(new Error('The browser blocked the window'));

  const channel = new BroadcastChannel(CHANNEL);
  const over = new AbortController();
  return new Promise<URLSearchParams | undefined>(resolve => {
    channel.onmessage = ({ data }) => {
      const answer = new URLSearchParams(String(data));
      if (answer.get('state') === state) resolve(answer);
    };
    const onReturn = () => {
      if (beside.closed) setTimeout(() => resolve(undefined), 500);
    };
    window.addEventListener('focus', onReturn, { signal: over.signal });
  }).finally(() => {
    over.abort();
    channel.close();
  });
}
