import { type ActivityIndicatorProps, ActivityIndicator as NamelessIndicator } from 'react-native';
import { useTranslate } from '@/i18n/translate';

/** The host's own spinner, with a name for screen readers. */
export function ActivityIndicator(props: ActivityIndicatorProps) {
  const t = useTranslate();
  return <NamelessIndicator aria-label={t('Loading')} {...props} />;
}
