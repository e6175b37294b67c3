import type { CallOption } from '@/config/editions/defaults/ride-ui';

export type CallAction =
  | { type: 'choose' }
  /** The driver's own number, or one behind which both numbers stay hidden. */
  | { type: 'dial'; number: string; numberType: 'DIRECT' | 'ANONYMOUS' };

interface CallChoices {
  /** The rider needs help with the start code first. */
  showOtpHelp: boolean;
  callOptions: readonly CallOption[];
  shareNumberFeatureEnabled: boolean;
  /** Whether the rider lets the driver see the number. */
  consent?: boolean;
  driverNumber?: string;
  exoNumber?: string;
}

const choose: CallAction = { type: 'choose' };
const dial = (number: string | undefined, numberType: 'DIRECT' | 'ANONYMOUS'): CallAction | undefined =>
  number ? { type: 'dial', number, numberType } : undefined;

/** What a press on "call" does: dial at once where there is one way to call, else let the rider choose. */
export function resolveCallAction(choices: CallChoices): CallAction {
  const { showOtpHelp, callOptions, driverNumber, exoNumber } = choices;
  if (showOtpHelp || callOptions.includes('IN_APP')) return choose;
  const hidden = dial(exoNumber, 'ANONYMOUS') ?? choose;
  const direct = dial(driverNumber, 'DIRECT') ?? hidden;
  const [only, ...others] = callOptions;
  if (!only) return hidden;
  if (others.length === 0 && only === 'DIRECT') return direct;
  if (others.length === 0 && only === 'ANONYMOUS') return hidden;
  const isShared = choices.shareNumberFeatureEnabled && choices.consent === true;
  return isShared && callOptions.includes('DIRECT') ? direct : choose;
}
