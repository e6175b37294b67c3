import { defineTexts } from '@/i18n/define-texts';

/** What other features' screens say of payments. */
export const paymentLabels = defineTexts({ PaymentManagement: 'Payments' });
