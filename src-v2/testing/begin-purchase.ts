import { asPurchase } from '@/payments/orders/purchase';

/** Begins a purchase, which lasts until the returned function is called. */
export function beginPurchase(): () => void {
  let end = () => {};
  void asPurchase(
    () =>
      new Promise<void>(resolve => {
        end = resolve;
      }),
  );
  return end;
}
