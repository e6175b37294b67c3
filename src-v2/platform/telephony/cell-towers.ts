import { NativeModules, PermissionsAndroid } from 'react-native';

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
    const mayTell = await PermissionsAndroid.check('android.permission.ACCESS_FINE_LOCATION');
    return mayTell ? await phone.getDeviceInfo() : undefined;
  } catch {
    return undefined;
  }
}
