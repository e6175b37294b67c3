/**
 * A page has no launcher icon to change, so there is no launcher here.
 */
export const phoneLauncher = undefined;
