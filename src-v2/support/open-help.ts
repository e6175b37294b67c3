import type { IssueCategoryRes } from '@/api/entities/support/issue-categories';
import { deadline } from '@/app/async/deadline';
import { quietly } from '@/app/async/quietly';
import { answerOf } from '@/app/http/answer-of';
import { navigate } from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { beginLead } from '@/design/toast/begin-lead';
import { tellFailure } from '@/design/toast/tell-failure';
import type { AnyTextKey } from '@/i18n/translate';
import { selectHasCrm } from './crm/has-crm';
import { issueApi } from './issues/issue-endpoints';
import { selectSupportLanguage } from './issues/issue-language';

/** The home of help: topics, questions and the rider's tickets. */
export const openHelpHome = () => navigate('helpAndSupportScreen');

/** What the app's own chat with support is about. */
export interface IssueChatParams {
  category?: Pick<IssueCategoryRes, 'issueCategoryId' | 'label' | 'category'>;
  rideId?: string;
  /** An issue that support knows already. */
  issueReportId?: string;
  /** A ticket for public transport. */
  ticketId?: string;
  driverNumber?: string;
  /** Reported when the chat opens, without the rider's doing. */
  autoSubmit?: { message: string; audioFileId: string; audioFilePath: string };
  /** It was opened from the safety centre. */
  sosClicked?: boolean;
}

/**
 * Which channel answers, by where the rider asks. The CRM comes first, comes after the bot,
 * or is never asked. The app's own chat takes the rest, and there the bot leads where it is
 * active and no topic is chosen.
 */
const channels = {
  /** A past ride, with a topic. */
  ride: { crm: 'first' },
  /** A past ride as a whole. */
  rideChat: { crm: 'never' },
  /** A ride picked for a topic. */
  journey: { crm: 'afterBot' },
  /** A ticket for public transport, which the CRM's page doesn't take. */
  ticket: { crm: 'never' },
  /** The last ride, on the home of help. */
  recentRide: { crm: 'afterBot' },
  /** The last journey that began with a ride, on the home of help. */
  recentJourney: { crm: 'first' },
  safety: { crm: 'afterBot' },
  /** A topic that is about no ride. */
  app: { crm: 'first' },
  chat: { crm: 'afterBot' },
} as const;

export interface HelpRequest extends Omit<IssueChatParams, 'category'> {
  from: keyof typeof channels;
  category?: IssueChatParams['category'] & Partial<Pick<IssueCategoryRes, 'enableKapture'>>;
  /** The ride's id in the CRM. With it, the CRM's chat continues the ride's open ticket. */
  shortRideId?: string;
  /** The topic of the app's own chat while the bot isn't active. The bot finds it out by itself. */
  categoryWithoutBot?: IssueChatParams['category'];
  /** What the pressed button says. */
  button?: AnyTextKey;
}

/** The longest time to find out whether the bot serves the rider, who may need help at once. */
const LONGEST_WAIT_MS = 4000;

const hasBotInEdition = () => selectAppConfig(store.getState()).flowConfig.tovikChatSupport.enabled;

/**
 * What support can be asked about, and whether its bot serves this rider. Nothing
 * where the answer takes too long.
 */
export async function askTopics() {
  const enabled = hasBotInEdition();
  const request = { language: selectSupportLanguage(store.getState()), enableTovik: enabled || undefined };
  const answer = await quietly('The topics of support were not loaded:', () =>
    deadline(LONGEST_WAIT_MS, () =>
      answerOf(dispatch(issueApi.endpoints.issueCategoryGet.initiate(request))),
    ),
  );
  return { categories: answer?.categories ?? [], hasBot: enabled && answer?.tovikEnabled === true };
}

/** Without a bot in the edition, nothing is asked. */
const isBotActive = async () => hasBotInEdition() && (await askTopics()).hasBot;

/** From the newest press, while it is found out who can help. */
let lead: ReturnType<typeof beginLead> | undefined;

/**
 * Leads the rider to whoever can help. Presses while that is found out only say that the rider waits there now.
 */
export async function openHelp({
  from,
  category,
  shortRideId,
  categoryWithoutBot,
  button = 'Help',
  ...chat
}: HelpRequest): Promise<void> {
  const isOpening = !!lead;
  lead = beginLead();
  if (isOpening) return;
  const leadOn = (open: () => void) => lead?.(open, button);
  try {
    const { crm } = channels[from];
    const mayBeCrm = crm !== 'never' && category?.enableKapture !== false && selectHasCrm(store.getState());
    const needsBot = (mayBeCrm && crm === 'afterBot') || !!categoryWithoutBot;
    const hasBot = needsBot && (await isBotActive());
    if (mayBeCrm && !hasBot) {
      const crmChat = await quietly('The chat was not loaded:', () => import('./crm/open-crm-chat'));
      if (!crmChat) return void tellFailure('SomethingWentWrongPleaseTryAgain');
      return await crmChat.openCrmChat({ rideId: chat.rideId, shortRideId }, leadOn);
    }
    const topic = category ?? (hasBot ? undefined : categoryWithoutBot);
    leadOn(() =>
      navigate('reportIssueChatScreen', {
        ...chat,
        category: topic && {
          issueCategoryId: topic.issueCategoryId,
          label: topic.label,
          category: topic.category,
        },
      }),
    );
  } finally {
    lead = undefined;
  }
}
