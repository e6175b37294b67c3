import type { IssueChatMessage } from '../chat/chat-entry';

const BOT = 'Bot: ';
const CUSTOMER = 'Customer: ';
const NOTE = 'Customer note: ';
/** The beginnings of the messages in a transcript. */
const marks = [BOT, NOTE, CUSTOMER];

/** A conversation with the bot as support reads it. */
export function buildTovikTranscript(entries: readonly IssueChatMessage[], note: string): string {
  const lines = entries
    .filter(({ type, text }) => type !== 'MediaFile' && text.trim())
    .map(({ type, text }) => (type === 'IssueMessage' ? BOT : CUSTOMER) + text.trim());
  return [...lines, ...(note.trim() ? [NOTE + note.trim()] : [])].join('\n\n');
}

export interface TranscriptLine {
  isBot: boolean;
  text: string;
}

/**
 * Reads a transcript back; nothing when the text is none. Lines without a mark
 * belong to the message before them.
 */
export function splitTovikTranscript(transcript: string): TranscriptLine[] | undefined {
  const lines = transcript.split(/\r?\n/);
  if (!lines.some(line => line.startsWith(BOT))) return undefined;
  const messages: TranscriptLine[] = [];
  for (const line of lines) {
    const mark = marks.find(start => line.startsWith(start));
    const last = messages.at(-1);
    if (mark) messages.push({ isBot: mark === BOT, text: line.slice(mark.length) });
    else if (last) last.text += `\n${line}`;
  }
  return messages.map(({ isBot, text }) => ({ isBot, text: text.trim() })).filter(({ text }) => text !== '');
}
