/*
 * Decides what stands at the top of a booked ride's sheet. The store yields a banner type or
 * nothing, and nothing leaves the plain handle. A type with an entry in `helpWishes` can also be
 * pressed, which prepares that wish as a chat draft and opens the driver's chat.
 */
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { isYetToBegin } from '@/booking/booking-kind';
import { useRide } from '@/booking/use-ride';
import { isChatOffered } from '@/chat/start-chat';
import { chatActions, selectChatSessionWithId } from '@/chat/store/chat-slice';
import { useReadableMessages } from '@/chat/store/readable-messages';
import { FerroxSheetHandle } from '@/design/sheet/SheetHandleBar';
import { useTranslate } from '@/i18n/translate';
import { openDriverChat } from '../lifecycle/reach-driver';
import { helpWishes } from './ask-for-help';
import { BottomSheetTopBanner } from './BottomSheetTopBanner';
import { bannerTexts } from './banner-texts';
import { selectRideBanner } from './banner-type';

export const useRideBannerType = (bookingId: string) =>
  useAppSelector(state => selectRideBanner(state, bookingId));

/** The handle of a booked ride's sheet. With a banner it is `BANNER_HEIGHT` higher. */
export function RideBanner({ bookingId }: { bookingId: string }) {
  const t = useTranslate();
  const bannerType = useRideBannerType(bookingId);
  const { ride } = useRide(bookingId);
  const messages = useReadableMessages(bookingId);
  if (!bannerType) return <FerroxSheetHandle />;

  const wish = helpWishes[bannerType];
  if (!wish) return <BottomSheetTopBanner bannerType={bannerType} showHandle />;

  // An own message that merely contains the wish counts, so a rider who added words to it isn't
  // prompted again.
  const wasAsked = messages.some(({ isOwn, message }) => isOwn && message.includes(t(wish)));
  function writeToDriver() {
    // The draft is read at the press, not while rendering, so it is the current one. Only a blank
    // draft is filled, and anything the rider has begun to write stays.
    const { draft } = selectChatSessionWithId(store.getState(), bookingId);
    if (wish && !draft.trim()) dispatch(chatActions.setDraft({ id: bookingId, payload: t(wish) }));
    openDriverChat(bookingId);
  }
  return (
    <BottomSheetTopBanner
      bannerType={bannerType}
      showHandle
      onBannerPress={isYetToBegin(ride) && !wasAsked && isChatOffered() ? writeToDriver : undefined}
      pressHintKey={bannerTexts.TellYourDriverWhatHelpYouNeed}
    />
  );
}
