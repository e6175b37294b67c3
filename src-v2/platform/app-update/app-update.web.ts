/** A page comes from no store. */
export const appUpdate = {
  checkAndUpdateApp: async () => {},
  isDownloaded: () => false,
  completeUpdate: async () => {},
};
