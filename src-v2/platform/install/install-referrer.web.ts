/** A page isn't installed: its campaign stands in its address, like that of any link. */
export const readInstallReferrer = async () => undefined;
