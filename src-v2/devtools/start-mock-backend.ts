import { replaceExchange } from '@/app/http/exchange';
import { isDesk } from '@/platform/phone-frame/is-desk';
import { devControls } from './dev-controls';
import { automaticDrive } from './mock-backend/automatic-drive';
import { initMockApi } from './mock-backend/mock-base-query';
import { mockExchange } from './mock-backend/mock-exchange';

// The desk around the phone runs no app of its own: one mock backend is enough.
if (!isDesk) {
  initMockApi();
  automaticDrive.start();
  replaceExchange(mockExchange);
  Object.assign(globalThis, { riderDevtools: devControls });
}
