import type { Value } from '@/api/codec/decoder';
import { goodOnes } from '@/api/codec/lists';
import { optional, record, withDefault } from '@/api/codec/record';
import { boolean, number, text } from '@/api/codec/scalars';
import type { IssueOptionRes, Message } from '@/api/entities/support/issue-options';

// Fixed texts that the app and the bot's service share.
const FREE_TEXT_FIELD = 'free_text';
const SCREENSHOT_LABEL = 'SCREENSHOT';

const choice = record({ id: text, label: text, kind: optional(text) });

const turn = record({
  conversationId: text,
  turnId: text,
  /** "awaiting_reply", "working", "handed_off", "finished", "failed", or one that only newer apps know. */
  status: text,
  messages: withDefault(goodOnes(record({ role: text, text })), []),
  fields: withDefault(
    goodOnes(
      record({
        type: text,
        name: text,
        label: optional(text),
        options: withDefault(goodOnes(choice), []),
      }),
    ),
    [],
  ),
  options: withDefault(goodOnes(choice), []),
  textAllowed: withDefault(boolean, false),
  /** The name of the field that typed text fills. */
  textFills: optional(text),
  retryAfterMs: optional(number),
  error: optional(text),
  /** How the conversation ends: "CREATE_TICKET". */
  label: optional(text),
  category: optional(text),
  subCategory: optional(text),
});
/** One answer of the support bot. */
export type TovikTurn = Value<typeof turn>;

export function decodeTovikTurn(answer: unknown): TovikTurn {
  const result = turn(answer);
  if (result.ok) return result.value;
  throw new Error('Support bot returned a body that is not a turn');
}

/** Begins the ids of form fields' options, which could otherwise equal those of plain options. */
const FIELD_OPTION = 'tovik-field/';

/** A turn as a step through the support content, which it is shown as. */
export function tovikTurnToOptionList({ turnId, messages, fields, options }: TovikTurn) {
  const shown = messages.filter(({ role }) => role !== 'user');
  const selects = fields.filter(({ type }) => type === 'select');
  const optionOf = (issueOptionId: string, label: string): IssueOptionRes => ({
    issueOptionId,
    label: '',
    option: label,
  });
  return {
    messages: shown.map(
      (message, index): Message => ({
        id: `tovik:${turnId}:m${index}`,
        label: '',
        mediaFileUrls: [],
        message: message.text,
      }),
    ),
    options: [
      ...selects.flatMap(field =>
        field.options.map(({ id, label }) => optionOf(`${FIELD_OPTION}${field.name}:${id}`, label)),
      ),
      ...options.map(({ id, label }) => optionOf(id, label)),
    ],
  };
}

const screenshotFieldOf = ({ fields }: TovikTurn) =>
  fields.find(({ type, label }) => type === 'attachment' && label?.trim().toUpperCase() === SCREENSHOT_LABEL);

export const tovikAsksForScreenshot = (shown: TovikTurn) => screenshotFieldOf(shown) !== undefined;

const textFieldOf = ({ textFills, fields }: TovikTurn) =>
  textFills ||
  fields.find(({ type, name }) => name === FREE_TEXT_FIELD && (type === 'text' || type === 'textarea'))?.name;

export interface TovikReply {
  conversationId: string;
  turnId: string;
  choice?: string;
  text?: string;
  values?: Record<string, string>;
}

const replyTo = ({ conversationId, turnId }: TovikTurn) => ({ conversationId, turnId });

function typedValues(shown: TovikTurn, typed: string): Record<string, string> {
  const field = textFieldOf(shown);
  return field && typed.trim() ? { [field]: typed.trim() } : {};
}

/** The answer to a turn by one of its options, with what the rider had typed before. */
export function tovikOptionReply(shown: TovikTurn, chosen: string, typed: string): TovikReply {
  const inField = chosen.startsWith(FIELD_OPTION) ? chosen.slice(FIELD_OPTION.length) : '';
  const end = inField.indexOf(':');
  if (end < 1) return { ...replyTo(shown), choice: chosen };
  const values = { [inField.slice(0, end)]: inField.slice(end + 1), ...typedValues(shown, typed) };
  return { ...replyTo(shown), values };
}

export function tovikTextReply(shown: TovikTurn, typed: string): TovikReply {
  const field = textFieldOf(shown);
  return { ...replyTo(shown), ...(field ? { values: { [field]: typed } } : { text: typed }) };
}

export function tovikScreenshotReply(
  shown: TovikTurn,
  typed: string,
  fileIds: readonly string[],
): TovikReply {
  const field = screenshotFieldOf(shown);
  const files = field && fileIds.length > 0 ? { [field.name]: fileIds.join(',') } : {};
  return { ...replyTo(shown), values: { ...files, ...typedValues(shown, typed) } };
}

/** The rider's entry for an option. A choice made again after a step back is another entry. */
export const tovikUserMessageId = (turnId: string, optionId: string) => `tovik:${turnId}:u:${optionId}`;
