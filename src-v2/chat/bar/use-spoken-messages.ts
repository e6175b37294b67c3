import { useEffect, useEffectEvent } from 'react';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { chatTexts } from '../chat-texts';
import { useReadableMessages } from '../store/readable-messages';

/** Tells a screen reader's user what the partner writes, whether the chat is open or not. */
export function useSpokenMessages(sessionId: string, partnerName: string) {
  const t = useTranslate();
  const newest = useReadableMessages(sessionId).at(-1);
  const speak = useEffectEvent(() => {
    if (!newest || newest.isOwn) return;
    const words = newest.translatedText || newest.message || t(chatTexts.PhotoReceived);
    screenReader.announce(t(chatTexts.ReceivedMessage, [partnerName, words]));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each message is told once
  useEffect(() => speak(), [newest?.id]);
}
