import { getForegroundPermissionsAsync } from 'expo-location';
import { NativeModules } from 'react-native';

export interface CellTower {
  networkType: string;
  cellType: string;
  cellId: string | number;
  areaCode: string | number;
  signalStrengthDbm: number;
  isRegistered: boolean;
}

const phone: { getDeviceInfo(): Promise<CellTower[]> } | undefined = NativeModules.TelephonyModule;

/** The network cells that the phone sees; nothing when it can't or may not tell. */
export async function readCellTowers(): Promise<CellTower[] | undefined> {
  if (!phone) return undefined;
  try {
    const { android } = await getForegroundPermissionsAsync();
    return android?.accuracy === 'fine' ? await phone.getDeviceInfo() : undefined;
  } catch {
    return undefined;
  }
}
