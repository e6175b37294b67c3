import type { ReactNode } from 'react';
import { replaceExchange } from '@/app/http/exchange';
import { devControls } from './dev-controls';
import { automaticDrive } from './mock-backend/automatic-drive';
import { initMockApi } from './mock-backend/mock-base-query';
import { mockExchange } from './mock-backend/mock-exchange';

initMockApi();
automaticDrive.start();
replaceExchange(mockExchange);
Object.assign(globalThis, { riderDevtools: devControls });

/** The app on its mock backend. This module is loaded before the app renders, so no call goes anywhere else. */
export const DevelopersApp = ({ children }: { children: ReactNode }) => children;
