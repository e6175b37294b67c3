/*
 * Shows the business benefits as bullet points, translating the keys at render so that they follow
 * the rider's language.
 */
import { BulletPoint } from '@/design/lists/BulletPoint';
import { useTranslate } from '@/i18n/translate';
import { businessTexts as texts } from './business-texts';

const benefits = [texts.BusinessBenefitReceipts, texts.BusinessBenefitApart, texts.BusinessBenefitSwitch];

export function BusinessBenefits() {
  const t = useTranslate();
  return <BulletPoint items={benefits.map(key => t(key))} />;
}
