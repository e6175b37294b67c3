/*
 * Small pop-ups of the journey screen: one to change a taxi leg, one on how rides are paid, one on
 * why the journeys differ from the request. They keep no state of their own; they read the store
 * or their props, and hand each press to the caller through a dispatch or a callback. None of them
 * closes itself.
 */
import type { MultimodalSearchResp } from '@/api/entities/transit/journey-search';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { GenericList } from '@/design/lists/GenericList';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { selectAreCardsOn, selectRidePaymentMethod } from '@/payments/cards/saved-cards';
import { useSavedCards } from '@/payments/cards/use-stripe-payments';
import { detailsTexts } from '@/ride/shared/details/details-texts';
import type { LegSheetProps } from '../../journey/changes/leg-sheet-props';
import { planningTexts as texts } from '../../journey/planning-texts';
import { Glyph } from '../../modes/Glyph';
import { modeOfVehicle } from '../../modes/modes';

/** Offers another vehicle for a taxi leg, or a walk instead. */
export const SwitchPopUp = ({ leg: { order: legOrder }, mpDispatch }: LegSheetProps) => (
  <SheetFrame titleKey={texts.RideOptions} testID="ride-options">
    <GenericList
      list={[
        {
          key: 'vehicle',
          testID: 'ride-change-vehicle',
          titleTextKey: texts.ChangeVehicle,
          icon: <Glyph name="car" />,
          hasChevron: true,
          onPressListItem: () => mpDispatch({ type: 'CHANGE_VEHICLE', legOrder }),
        },
        {
          key: 'walk',
          testID: 'ride-switch-to-walk',
          titleTextKey: texts.SwitchtoWalk,
          icon: <Glyph name="walk" />,
          hasChevron: true,
          // Unlike the vehicle entry, which names just the leg, this action carries the new mode,
          // so no further choice is needed.
          onPressListItem: () => mpDispatch({ type: 'SWITCH_MODE', legOrder, newMode: 'Walk' }),
        },
      ]}
    />
  </SheetFrame>
);

/** How the rides of a journey are paid: apart from its tickets. */
export function AutoInfoPopUp() {
  // Brings the default card, which pays when the rider has chosen nothing.
  useSavedCards();
  const areCardsOn = useAppSelector(selectAreCardsOn);
  const method = useAppSelector(selectRidePaymentMethod);
  // All three conditions must hold for the in-app text. Cards switched off, no method known yet,
  // or cash each lead to the text about paying the driver directly.
  if (areCardsOn && method && method !== 'Cash')
    return (
      <SheetFrame titleKey="PaymentInApp" testID="auto-info">
        <Text textKey={detailsTexts.ChargedAfterTheRide} type="body-2" />
      </SheetFrame>
    );
  return (
    <SheetFrame titleKey={texts.DirectPaymentForAuto} testID="auto-info">
      <Text textKey={texts.Pleasepaythefareforautodirectlytothedriversaftercompletingtheride} type="body-2" />
      <Text textKey={texts.One_Zero_Zero_faregoestothedrivers} type="body-2" tone="success" />
    </SheetFrame>
  );
}

/**
 * Keyed by the kind of warning that the search response carries. A kind without an entry here
 * would leave the pop-up's body without a text.
 */
const warningTexts = {
  NoSingleModeRoutes: texts.WeCouldntFindRouteForSelection,
  NoPublicTransportRoutes: texts.WeCouldntFindPublicTransportRoute,
  NoUserPreferredFirstJourney: texts.WeCouldntFindJourneyForTransitPreferences,
};

interface MultimodalWarningPopupProps {
  multimodalWarning: MultimodalSearchResp['multimodalWarning'];
  /**
   * Looked up among the modes to name the vehicle in the texts. When it is absent or matches no
   * mode, a general wording takes its place.
   */
  actualVehicleType?: string;
  onPress(): void;
}

/** Says that the journeys on screen are not quite what the rider asked for. */
export function MultimodalWarningPopup({
  multimodalWarning = 'NoUserPreferredFirstJourney',
  actualVehicleType,
  onPress,
}: MultimodalWarningPopupProps) {
  const t = useTranslate();
  // Translated first and lowercased after, because the word is put into the title and the body as
  // an argument. A mode labelled "Bus" is passed on as "bus".
  const vehicle = t(modeOfVehicle(actualVehicleType)?.label ?? texts.MatchingRoute).toLowerCase();
  return (
    <SheetFrame titleKey={texts.Noroutefound} titleArgs={[vehicle]} testID="multimodal-warning">
      <Text textKey={warningTexts[multimodalWarning]} args={[vehicle]} type="body-2" tone="muted" />
      <Button textKey="GotIt" testID="multimodal-warning-popup-confirm" onPress={onPress} />
    </SheetFrame>
  );
}
