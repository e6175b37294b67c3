import { getForegroundPermissionsAsync } from 'expo-location';
import { type CellTower, nativeHost } from '../host/native-host';

/** The network cells that the phone sees; nothing when it can't or may not tell. */
export async function readCellTowers(): Promise<CellTower[] | undefined> {
  const phone = nativeHost.TelephonyModule;
  if (!phone) return undefined;
  try {
    const { android } = await getForegroundPermissionsAsync();
    return android?.accuracy === 'fine' ? await phone.getDeviceInfo() : undefined;
  } catch {
    return undefined;
  }
}
