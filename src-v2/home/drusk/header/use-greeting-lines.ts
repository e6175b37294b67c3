import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { selectLanguage } from '@/i18n/effective-language';

const MOST_LINES = 2;

/** The edition's greeting in the rider's language; no lines where it has none. */
export function useGreetingLines(): string[] {
  const { showGreeting, lines } = useAppSelector(selectAppConfig).uiConfig.homeHeaderGreetingConfig;
  const language = useAppSelector(selectLanguage);
  if (!showGreeting) return [];
  return lines.flatMap(line => line[language] ?? line.ENGLISH ?? []).slice(0, MOST_LINES);
}
