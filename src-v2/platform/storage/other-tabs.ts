/** Tells when another tab of the browser has changed a stored value. A phone runs the app only once. */
export function onChangeInOtherTab(_key: string, _listener: () => void) {}

/** Has the tabs of a browser do their tasks of one name one after the other. */
export const inTurnWithOtherTabs = <T>(_name: string, task: () => Promise<T>): Promise<T> => task();

/** `news` is anything that can be copied. */
export function tellOtherTabs(_about: string, _news?: unknown) {}
export function hearOtherTabs<News>(_about: string, _listener: (news: News) => void) {}
