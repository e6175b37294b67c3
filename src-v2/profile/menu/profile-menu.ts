import type { ComponentType } from 'react';
import { navigate } from '@/app/routes/navigate';
import type { AppState } from '@/app/store/store';
import type { LineIconName } from '@/design/icons/line-icons';
import type { AnyTextKey } from '@/i18n/translate';
import { paymentLabels } from '@/payments/payment-labels';
import { LanguageRow } from '../language/LanguageRow';
import { LogoutRow } from './LogoutRow';

export type ProfileMenuRow = { isShown?: (state: AppState) => boolean } & (
  | { icon: LineIconName; textKey: AnyTextKey; onPress: () => void }
  /** A row that holds a sheet, a value or a tag draws its own `ProfileOption`. */
  | { Row: ComponentType<{ isLastItem: boolean }> }
);

/** The rows of the profile's menu, by the ids with which editions choose and order them. One line for each. */
export const profileMenu: Readonly<Record<string, ProfileMenuRow>> = {
  language: { Row: LanguageRow },
  logout: { Row: LogoutRow },
  paymentManagement: {
    icon: 'card',
    textKey: paymentLabels.PaymentManagement,
    onPress: () => navigate('paymentManagement'),
  },
};
