import { fieldsOf } from '@/api/codec/decoder';
import type {
  FeedbackQuestionItem as Question,
  RideFeedbackQuestionsRes as Questions,
} from './question-endpoints';

const placements = ['IN_SHEET', 'ON_MAP', 'POPUP'] as const;
export type Placement = (typeof placements)[number];

export interface VisibleQuestion {
  question: Question;
  placement: Placement;
}

/** How far a scope has come with its questions. */
export interface Progress {
  active?: VisibleQuestion;
  closedIds: readonly string[];
  followUp?: { questionKey: string };
}

/** The card that draws each type. A type without one is never shown. */
export const cardOfType = {
  SINGLE_SELECT: 'pills',
  MULTI_SELECT: 'pills',
  YES_NO: 'pills',
  THUMBS: 'pills',
  EMOJI_SCALE: 'faces',
  STAR_RATING: 'stars',
  SCALE: 'scale',
  NUMBER_INPUT: 'input',
  TEXT_INPUT: 'input',
  IMAGE_UPLOAD: undefined,
  AUDIO: undefined,
} as const satisfies Record<Question['questionType'], string | undefined>;

/** A choice without options could never be answered, and would block the questions after it. */
function canBeAsked({ questionType, questionId, options }: Question, { closedIds }: Progress) {
  const card = cardOfType[questionType];
  const lacksOptions = (card === 'pills' || card === 'faces') && !options?.length;
  return !!card && !lacksOptions && !closedIds.includes(questionId);
}

const placementFields = ({ uiConfig }: Question) => fieldsOf(fieldsOf(uiConfig).placement);

const placementOf = (question: Question): Placement =>
  placements.find(known => known === placementFields(question).position) ?? 'IN_SHEET';

function screenOf(question: Question) {
  const { screen } = placementFields(question);
  return typeof screen === 'string' ? screen : null;
}

export function acknowledgementSetting({ uiConfig }: Question, name: 'show' | 'iconUrl'): unknown {
  const settings = fieldsOf(uiConfig);
  const own = fieldsOf(settings.acknowledgement)[name];
  return own !== undefined
    ? own
    : settings[name === 'show' ? 'showAcknowledgement' : 'acknowledgementIconUrl'];
}

/** A question that names no screen is asked on any. Follow-ups are asked where their question was. */
export const questionsForScreen = (data: Questions, screen: string): Questions => ({
  ...data,
  questions: data.questions.filter(question => (screenOf(question) ?? screen) === screen),
});

/** How far the backend's clock is ahead of the device's. */
export const clockOffsetMs = (serverTime = '', fetchedAtMs = Number.NaN) =>
  Date.parse(serverTime) - fetchedAtMs || 0;

const dueAtMs = ({ showAt }: Question, offsetMs: number) => Date.parse(showAt) - offsetMs;

/**
 * The question that is open stays; then comes the follow-up of the last answer,
 * then the first one that is due.
 */
export function pickVisibleQuestion(
  data: Questions | undefined,
  ui: Progress,
  nowMs: number,
  offsetMs: number,
): VisibleQuestion | null {
  if (ui.active && !ui.closedIds.includes(ui.active.question.questionId)) return ui.active;
  const question =
    data?.followUpQuestions.find(
      each => each.questionKey === ui.followUp?.questionKey && canBeAsked(each, ui),
    ) ?? data?.questions.find(each => canBeAsked(each, ui) && dueAtMs(each, offsetMs) <= nowMs);
  return question ? { question, placement: placementOf(question) } : null;
}

export function nextDueAtMs(data: Questions | undefined, ui: Progress, nowMs: number, offsetMs: number) {
  const times = (data?.questions ?? [])
    .filter(each => canBeAsked(each, ui))
    .map(each => dueAtMs(each, offsetMs))
    .filter(time => time > nowMs);
  return times.length > 0 ? Math.min(...times) : null;
}

/** Whether a slot draws the questions of a placement: its own slot does, or the first one if it has none. */
export const drawsIn = (slot: Placement, placement: Placement, mounted: readonly Placement[]) =>
  slot === (mounted.includes(placement) ? placement : mounted[0]);
