export function onChangeInOtherTab(key: string, listener: () => void) {
  window.addEventListener('storage', event => {
    // The store puts its own name before each key. An event without a key means that everything was cleared.
    if (event.key === null || event.key.endsWith(`\\${key}`)) listener();
  });
}
