/*
 * Maps the labels of options to what they do in the app: ring the driver or support, find a ride's
 * invoice, or open the website. The caller looks up a label in `optionActions` and passes what the
 * chat is about. The actions return nothing to wait for, so each one tells the rider about its
 * outcome itself, mostly by a toast.
 */
import { quietly } from '@/app/async/quietly';
import { fetchBookingListPage } from '@/app/endpoints/booking-list-v2';
import { logger } from '@/app/log/logger';
import { navigate } from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { beginLead } from '@/design/toast/begin-lead';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { formatPhone } from '@/i18n/formats/format-phone';
import { openOutside } from '@/platform/links/incoming-links';
import { dialer } from '@/platform/telephony/dialer';
import { issueApi } from '../issues/issue-endpoints';
import type { IssueChatParams } from '../open-help';
import { issueChatTexts as texts } from './chat-texts';

const RECENT_RIDES = 30;

const dial = (number: string) => quietly('Error opening phone dialer:', () => dialer.open(number));

/** Rings the driver. Without a number, the backend connects the two. */
async function callDriver({ driverNumber, rideId }: IssueChatParams) {
  const number = formatPhone(driverNumber);
  if (number) return void dial(number);
  // With neither a number nor a ride there is nobody to connect, and nothing happens.
  if (!rideId) return;
  showToast(texts.InitiatingCall);
  try {
    await dispatch(issueApi.endpoints.rideRideIdCallDriverPost.initiate({ rideId })).unwrap();
  } catch (error) {
    logger.warn('[Support] The call to the driver was not started:', error);
    tellFailure(texts.CallNotStarted);
  }
}

async function openInvoice({ rideId }: IssueChatParams) {
  const lead = beginLead();
  showToast(texts.DownloadingInvoiceEllipsis);
  // Only one page of 30 bookings is searched, so a ride outside it ends in the failure toast.
  const page = await quietly('The invoice’s ride was not found:', () =>
    fetchBookingListPage({ limit: RECENT_RIDES }),
  );
  const booking = page?.list.find(
    ({ tag, contents }) => tag === 'Ride' && contents.rideList.some(({ id }) => id === rideId),
  );
  // Covers a page that didn't come as well as a ride that isn't on it, and narrows the type to a
  // ride booking.
  if (booking?.tag !== 'Ride') return tellFailure('Somethingwentwrong');
  // The invoice screen wants the booking's id, whereas the chat knows only the id of a ride within
  // it.
  const { id: bookingId } = booking.contents;
  lead(() => navigate('invoiceScreen', { kind: 'RIDE', bookingId }), texts.ViewInvoice);
}

function openWebsite() {
  showToast(texts.OpeningFAQEllipsis);
  const { websiteLink } = selectAppConfig(store.getState()).constants;
  void quietly('The website was not opened:', () => openOutside(websiteLink));
}

/** What an option does beside leading to the next step, by its label. */
export const optionActions: Readonly<Record<string, (about: IssueChatParams) => void>> = {
  CALL_DRIVER: about => void callDriver(about),
  CALL_SUPPORT() {
    const number = formatPhone(selectAppConfig(store.getState()).uiConfig.supportCallNumber);
    if (number) void dial(number);
    else showToast(texts.SupportHasNoPhone);
  },
  DOWNLOAD_INVOICE: about => void openInvoice(about),
  FAQ_WEBSITE: openWebsite,
};
