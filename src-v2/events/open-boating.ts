import { answerOf } from '@/app/http/answer-of';
import { logger } from '@/app/log/logger';
import { navigate } from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { selectBoatingPlaceConfig } from '@/config/selectors';
import { beginLead } from '@/design/toast/begin-lead';
import { tellFailure } from '@/design/toast/tell-failure';
import { eventsApi } from './events-endpoints';
import { eventsTexts } from './events-texts';

/** Opens the city's boating place, where it has one. `lead` was begun at the press, if this code had to load. */
export async function openBoating(lead = beginLead()) {
  const placeId = selectBoatingPlaceConfig(store.getState())?.boatingPlaceId;
  if (!placeId) return;
  try {
    const place = await answerOf(dispatch(eventsApi.endpoints.ticketPlacePlaceIdGet.initiate({ placeId })));
    lead(() => navigate('EventDetails', { place }), { text: place.ticketPlace.name });
  } catch (error) {
    logger.error('Error loading boating ticket places:', error);
    tellFailure(eventsTexts.BoatingNotLoaded);
  }
}
