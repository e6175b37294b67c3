/** What the mock railway hands out. Neither may ever show in a log or a stored value. */
export const railwaySecrets = {
  accessToken: 'mock-railway-access-token',
  bookAuthCode: 'mock-railway-auth-code',
};
