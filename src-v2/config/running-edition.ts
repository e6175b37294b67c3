import { store } from '@/app/store/store';
import { selectAppConfig } from './selectors';

const runningConfig = () => selectAppConfig(store.getState());

/** The running edition's record, for code outside screens. Read `value` each time it is needed. */
export const APP_CONFIG = {
  get value() {
    return runningConfig();
  },
};

/** The sign before amounts. */
export const CURRENCY_SYMBOL = {
  get value() {
    return runningConfig().textConfig.currencySymbol;
  },
};

export const MERCHANT_CLIENT_CONFIG = {
  get value() {
    return runningConfig().merchantData.merchantAndClientConfig;
  },
};
