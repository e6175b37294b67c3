import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { useIssueCategoryGetQuery } from '../issues/issue-endpoints';
import { selectSupportLanguage } from '../issues/issue-language';

interface ProbeOptions {
  skip?: boolean;
  /** Only to know about the bot: nothing is asked where the edition has none. */
  probeOnly?: boolean;
}

/** The topics of support, and whether the bot serves this rider. */
export function useTovikSupportBot({ skip = false, probeOnly = false }: ProbeOptions = {}) {
  const { enabled } = useAppSelector(selectAppConfig).flowConfig.tovikChatSupport;
  const language = useAppSelector(selectSupportLanguage);
  const topics = useIssueCategoryGetQuery(
    { language, enableTovik: enabled || undefined },
    { skip: skip || (probeOnly && !enabled) },
  );
  return {
    tovikActive: !skip && enabled && topics.data?.tovikEnabled === true,
    tovikProbeLoading: !skip && enabled && topics.isLoading,
    issueCategories: topics.data,
    topics,
  };
}
