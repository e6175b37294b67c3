/** Texts of the developers' own switches. */
export const developerTexts = {
  DebugEventNotificationsEnabled: 'Events show as they happen',
  DebugEventNotificationsDisabled: 'Events no longer show',
} as const;
