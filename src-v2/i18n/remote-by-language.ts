import { fieldsOf } from '@/api/codec/decoder';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { useAppSelector } from '@/app/store/hooks';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { selectLanguage } from './effective-language';
import { transformLanguage } from './languages';

export type KeyByLanguage = 'boost_card_selection_text' | 'customer_cancellation_texts';

/** What operators have written under a remote key for the rider's language, or else for English. */
export function useRemoteEntryByLanguage(key: KeyByLanguage): unknown {
  const language = useAppSelector(selectLanguage);
  // Read inside a selector, because new remote values are announced by a store action.
  const json = useAppSelector(() => remoteConfig.getText(key));
  const entries = fieldsOf(safeJsonParse(json, {}, key));
  return entries[transformLanguage(language)] ?? entries.en;
}
