import type { Theme } from '@/design/theme/theme';
import type { PayoutIdState } from './use-payout-id';

/** The look of the button in the UPI id's field. `mayVerify` says whether the typed id may be sent now. */
export function getVerifyPillState(state: PayoutIdState, mayVerify: boolean, theme: Theme) {
  const look = (bgColor: string, textColor: string, disabled: boolean, borderColor = bgColor) => ({
    bgColor,
    borderColor,
    textColor,
    disabled,
    loaderColor: textColor,
  });
  switch (state) {
    case 'verifying':
      return look(theme.page, theme.muted, true, theme.line);
    case 'verified':
      return look(theme.success, theme.onInverse, true);
    case 'failed':
      return look(theme.danger, theme.onInverse, false);
    default:
      return mayVerify ? look(theme.info, theme.onInverse, false) : look(theme.fill, theme.muted, true);
  }
}
