import { orStandIn } from '../../codec/read-answer';
import { apiEnums } from '../../enums/api-enums';

// In a file of its own, because the first screen reads it and no other part of a journey.
/** A journey under way is followed, whatever a newer backend calls its status. */
export const journeyStatus = orStandIn(apiEnums.JourneyStatus.decodeJourneyStatus, 'CONFIRMED');
