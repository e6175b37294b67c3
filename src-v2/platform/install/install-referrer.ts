import { getInstallReferrerAsync } from 'expo-application';

/** The pairs of the link that led to the app's page in the store; nothing where there is no store. */
export async function readInstallReferrer(): Promise<Partial<Record<string, string>> | undefined> {
  const pairs = [...new URLSearchParams(await getInstallReferrerAsync())];
  return Object.fromEntries(pairs.filter(([, value]) => value));
}
