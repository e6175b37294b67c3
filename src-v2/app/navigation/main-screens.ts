import type { ComponentType } from 'react';

/** The screens that open over the tabs, by route name. Each feature's are loaded when they are first opened. */
export const mainScreens: Record<string, ComponentType> = {};
