import { isObject } from '@/api/codec/decoder';
import { buildSetting } from '@/platform/settings/build-settings';
import { isOneOf } from '../../storage/fitted';
import { appNames, builtEdition } from '../app-names';
import { languageNames } from '../languages';
import {
  BottomSheetStage,
  RideChecksType,
  SearchInput,
  SearchType,
  SearchWarningType,
} from '../session-enums';

const isStage = isOneOf(Object.values(BottomSheetStage));
const isText = (saved: unknown) => typeof saved === 'string';

/** What a saved field of the session must be, where its default doesn't tell. */
export const savedSessionChecks = {
  // A build for one edition doesn't go on as another that was served from the same address before.
  appName: isOneOf(buildSetting('EDITION') ? [builtEdition] : appNames),
  userLanguage: isOneOf(languageNames),
  bottomSheetStage: isStage,
  chooseRideGoBackStage: isStage,
  activeInput: isOneOf(Object.values(SearchInput)),
  searchType: isOneOf(Object.values(SearchType)),
  searchWarning: isOneOf(Object.values(SearchWarningType)),
  rideChecksType: isOneOf(Object.values(RideChecksType)),
  rideCheckBookingId: isText,
  lastKnownLocation: isObject,
  searchedSource: isObject,
  confirmedPickup: isObject,
  confirmedPickupRawCoords: isObject,
  tripOutOfTown: isObject,
  locationSharingContext: isObject,
  currentSosFollower: isObject,
  fareProductType: isText,
  pickupTime: (saved: unknown) => isText(saved) && !Number.isNaN(Date.parse(saved)),
};
