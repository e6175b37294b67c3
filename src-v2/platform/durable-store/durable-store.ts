import { type BlockStoreModule, nativeHost } from '../host/native-host';

export type DurableStore = BlockStoreModule;

const isWhole = (store: Partial<DurableStore> | undefined): store is DurableStore =>
  !!(store?.setItem && store.getItem && store.removeItem);

/** The device's durable store, or nothing where it has none. */
export function getDurableStore(): DurableStore | undefined {
  const { BlockStoreModule } = nativeHost;
  return isWhole(BlockStoreModule) ? BlockStoreModule : undefined;
}
