import { nativeHost } from '@/platform/host/native-host';

/** An open payment page gets each back press first, and says whether it took it. */
export const paymentPage = {
  takesBackPress: () => nativeHost.VantaFragmentView?.onBackPressed('paymentPage') ?? false,
};
