import type { AppState } from '@/app/store/store';
import type { DefinedTextKey } from '@/i18n/define-texts';

type Check = (state: AppState) => DefinedTextKey | false;

const checks: Check[] = [];

/** For features that are built on the sign-in: names what the rider has under way and would cut short by logging out. */
export const addUnderWay = (check: Check) => void checks.push(check);

export const namesOfUnderWay = (state: AppState) => checks.flatMap(check => check(state) || []);
