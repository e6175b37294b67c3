import { deadline } from '@/app/async/deadline';
import { supportTicketsApi } from '@/app/endpoints/support-tickets';
import { answerOf } from '@/app/http/answer-of';
import { nameOfFailure } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { selectUserId } from '@/app/rider/user-selectors';
import { popTo } from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { MERCHANT_CLIENT_CONFIG } from '@/config/running-edition';
import { selectKaptureConfig } from '@/config/selectors';
import { beginLead } from '@/design/toast/begin-lead';
import { tellFailure } from '@/design/toast/tell-failure';
import { supportTexts } from '../support-texts';
import { crmApi } from './crm-endpoints';

/** The address of the CRM's page, signed in. It must reach no log. */
export function buildKaptureUrl(
  baseUrl: string,
  encryptedIv: string,
  encryptedCc: string,
  mobilityMid: string,
  operatingCity: string,
  personId: string,
  rideId?: string,
  ticketId?: string,
): string {
  const values = { encryptedIv, encryptedCc, mobilityMid, operatingCity, personId, rideId, ticketId };
  const query = Object.entries(values)
    .filter(([, value]) => value)
    .map(([name, value]) => `${name}=${encodeURIComponent(value ?? '')}`)
    .join('&');
  const [page = '', ...fragment] = baseUrl.split('#');
  const joint = !page.includes('?') ? '?' : /[?&]$/.test(page) ? '' : '&';
  return [page + joint + query, ...fragment].join('#');
}

const masked = (value: string | undefined) => (value ? '***' : value);

/** Meanwhile no other button for help does anything. */
const LONGEST_LOGIN_MS = 8000;

async function fetchKaptureLogin(rideId: string | undefined) {
  const ticketType = rideId ? 'RIDE_RELATED' : 'APP_RELATED';
  const signIn = dispatch(crmApi.endpoints.kaptureCustomerLoginPost.initiate({ ticketType }));
  try {
    return await deadline(LONGEST_LOGIN_MS, () => signIn.unwrap());
  } catch (error) {
    logger.error('Error in kaptureCustomerLoginPost:', nameOfFailure(error));
    return undefined;
  } finally {
    // The cache would keep the secrets.
    signIn.reset();
  }
}

/**
 * The longest that a rider, who may need help at once, waits for the open
 * ticket. Without it a new one begins.
 */
const LONGEST_WAIT_MS = 4000;

/** The open ticket of a ride, which the CRM names by its short id. */
async function openTicketOf(shortRideId: string | undefined) {
  if (!shortRideId) return undefined;
  const { getAllActiveTicketsGet } = supportTicketsApi.endpoints;
  try {
    const { activeTickets } = await deadline(LONGEST_WAIT_MS, () =>
      answerOf(dispatch(getAllActiveTicketsGet.initiate({}, { forceRefetch: true }))),
    );
    return activeTickets.find(({ rideId }) => rideId === shortRideId)?.ticketId;
  } catch (error) {
    logger.warn('The open support tickets did not load:', error);
    return undefined;
  }
}

function leadToSupport() {
  const lead = beginLead();
  return (open: () => void) => lead(open, supportTexts.SupportChat);
}

export interface CrmChat {
  rideId?: string;
  /** Continues the ride's open ticket. */
  shortRideId?: string;
  ticketId?: string;
}

/** Signs the rider in to the CRM and opens its chat. A failure is told. */
export async function openCrmChat(
  { rideId, shortRideId, ticketId }: CrmChat,
  leadOn: (open: () => void) => unknown = leadToSupport(),
) {
  const [login, openTicket] = await Promise.all([
    fetchKaptureLogin(rideId),
    ticketId ?? openTicketOf(shortRideId),
  ]);
  if (!login?.encryptedIv || !login.encryptedCc) {
    const seen = login && { encryptedIv: masked(login.encryptedIv), encryptedCc: masked(login.encryptedCc) };
    logger.logError(
      `Missing or invalid encryptedIv or encryptedCc, data: ${JSON.stringify(seen)}`,
      'KaptureLoginError',
    );
    tellFailure('Somethingwentwrong');
    return;
  }
  const state = store.getState();
  const { rideRelated, appRelated } = selectKaptureConfig(state).kaptureUrl.onClick.actionData;
  const url = buildKaptureUrl(
    // An operator may have one page for everything.
    (rideId && rideRelated.url) || appRelated.url,
    login.encryptedIv,
    login.encryptedCc,
    MERCHANT_CLIENT_CONFIG.value.mobilityMid,
    state.session.operatingCity,
    selectUserId(state) ?? '',
    rideId,
    openTicket,
  );
  leadOn(() => popTo('kaptureWebViewScreen', { url, ticketId: openTicket }));
}
