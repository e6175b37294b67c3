/** Tells when another tab of the browser has changed a stored value. A phone runs the app only once. */
export function onChangeInOtherTab(_key: string, _listener: () => void) {}
