/*
 * Shows a pill above the sheet that leads the rider on foot to their pickup. The component decides
 * only whether the pill appears and whether it has words. A press reads the store afresh, settles
 * on a gate and looks for written steps to it, then opens either the app's own screen with those
 * steps or walking directions in Google Maps.
 */
import { useWindowDimensions } from 'react-native';
import { Path } from 'react-native-svg';
import { navigate } from '@/app/routes/navigate';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectIsPickup, selectSearchedSource } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { getGoogleMapsURL } from '@/config/shared-constants';
import { Drawing } from '@/design/icons/Drawing';
import { LineIcon } from '@/design/icons/LineIcon';
import { TouchableOpacity } from '@/design/press/pressables';
import { SheetDockedView } from '@/design/sheet-position/SheetDockedView';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { selectLanguage } from '@/i18n/effective-language';
import { useTranslate } from '@/i18n/translate';
import { openGoogleMapsNavigation } from '@/links/sharing/google-maps';
import { selectSelectedPricingItems } from '../search/record/search-selectors';
import { resolveGate } from '../search/request/pickup-gates';
import { gateTexts } from './gate-texts';
import { buildSpecialZoneGateInfo, getPickupInstructions } from './pickup-instructions';

const ABOVE_SHEET = 58;
/** On a shorter screen the whole pill would cover the pin. */
const SHORT_SCREEN = 640;
/** On such a screen the pill stands beside the back button, since the sheet can push it up that far. */
const BESIDE_BACK_BUTTON = 72;

/**
 * The arrow's outline lies inside the diamond's, and the even-odd rule leaves it as a hole, so the
 * pill's surface shows through.
 */
const EnterArrow = () => (
  <Drawing box={[18, 18]} width={18} height={18}>
    <Path
      fill="#004FB6"
      fillRule="evenodd"
      d="M7.9.45a1.5 1.5 0 012.2 0l7.45 7.45a1.5 1.5 0 010 2.2l-7.45 7.45a1.5 1.5 0 01-2.2 0L.45 10.1a1.5 1.5 0 010-2.2zM10.5 5.3V7.3H6.3a.8.8 0 00-.8.8v3.6h1.6V8.9h3.4v2l2.8-2.8z"
    />
  </Drawing>
);

/** Opens the steps to the pickup's gate, or the maps app where there are none. */
function showDirectionsToPickup() {
  // Read at the moment of the press and not through hooks, so the pill needn't render again when
  // the fares or the language change.
  const state = store.getState();
  const source = selectSearchedSource(state);
  const zone = source?.specialLocation;
  if (!zone) return;
  // Only in the stage where the rider picks a way does the selected item's area name the gate. In
  // other stages a selection may be there too, but it is left aside and the pickup's own position
  // counts.
  const isGateChosen = state.session.bottomSheetStage === BottomSheetStage.ChooseTripMode;
  const gate = isGateChosen ? resolveGate(selectSelectedPricingItems(state)[0]?.area, zone) : undefined;
  // The chosen gate's point goes before the pickup's. Gates call their longitude lon, while places
  // and the maps target call it lng.
  const target = {
    area: source.addressComponents?.area ?? '',
    address: source.formattedAddress ?? '',
    lat: gate?.point.lat ?? source.lat ?? 0,
    lng: gate?.point.lon ?? source.lng ?? 0,
  };
  const instructions = getPickupInstructions({
    locationName: zone.locationName,
    gateName: gate?.name ?? source.title,
    language: selectLanguage(state),
    // Without a chosen gate, that of the pickup counts. Newer configuration knows gates only by their ids.
    gateInfo: buildSpecialZoneGateInfo(zone, gate ?? source.gateInfo),
  });
  if (instructions.length === 0) return openGoogleMapsNavigation(target, [], 'walking');
  // With a chosen gate the screen gets the zone's gates and can switch between them. Without one
  // the list is empty, and the screen falls back to the instructions and the maps link passed
  // here.
  navigate('pickupInstructions', {
    instructions,
    openMapsUri: getGoogleMapsURL(target, [], 'walking'),
    showBooking: false,
    gatesData: gate ? zone.gatesInfo : [],
    selectedGateId: gate?.id ?? '',
  });
}

/** Floats above the sheet while a pickup in an airport or a station is confirmed. */
export function ConfirmPickupOverlay() {
  const theme = useTheme();
  // The selector yields a plain boolean, so other changes to the pickup don't render the pill
  // again.
  const isInZone = useAppSelector(
    state => selectIsPickup(state) && !!selectSearchedSource(state)?.specialLocation,
  );
  const t = useTranslate();
  // At a height of 640 the words are shown and the pill starts at 16. At 639 only the arrow is
  // left and it starts at 72. The accessibility label names the button in both cases.
  const hasWords = useWindowDimensions().height >= SHORT_SCREEN;
  // This return comes after the hooks, which have to run in the same order on each render.
  if (!isInZone) return null;
  return (
    <SheetDockedView
      hideUntilPositioned
      verticalPosition={ABOVE_SHEET}
      style={{ position: 'absolute', top: 0, start: hasWords ? 16 : BESIDE_BACK_BUTTON, zIndex: 0 }}
    >
      <TouchableOpacity
        testID="directions-to-pickup"
        eventName="directions-to-pickup"
        accessibilityRole="button"
        accessibilityLabel={t(gateTexts.DirectionsToPickup)}
        activeOpacity={0.8}
        onPress={showDirectionsToPickup}
        style={[
          theme.style('flex-row items-center gap-2 h-11 px-[13px] rounded-full bg-surface'),
          floatingShadow,
        ]}
      >
        <EnterArrow />
        {hasWords && (
          <>
            <Text textKey={gateTexts.DirectionsToPickup} type="callout-2" />
            <LineIcon name="chevron-right" size={20} />
          </>
        )}
      </TouchableOpacity>
    </SheetDockedView>
  );
}
