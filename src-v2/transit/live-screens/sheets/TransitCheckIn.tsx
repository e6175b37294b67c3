/*
 * Asks whether the rider is on board, in a notice that opens through a shared ref. The mode gives
 * the picture and, together with the vehicle, the name used in the question; the answer goes to
 * onCheckInPress.
 */
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { TransitCheckInProps } from '../../live/engine/props/overview-props';
import { screenTexts as texts } from '../../live/screen-texts';
import { MODES } from '../../modes/modes';
import { VehiclePicture } from '../pieces/VehiclePicture';
import { PopUpModalConfig } from './PopUpModalConfig';

export function TransitCheckIn({ mode, vehicle, onCheckInPress }: TransitCheckInProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { isCalledByLine, label, picture } = MODES[mode];
  // The vehicle's own name is used only for modes that go by their line. There, a vehicle of "500"
  // asks about "500", while an empty or missing one falls back to the mode's translated label in
  // lower case, as for the other modes.
  const name = (isCalledByLine && vehicle) || t(label).toLowerCase();
  return (
    <PopUpModalConfig
      isNotice
      testID="transit-check-in"
      sheetRef={useRefsContext().liveJourneyTransitCheckInModalRef}
      picture={<VehiclePicture name={picture} />}
      title={t(texts.AreYouOnBoard, [name])}
      message={t(texts.CheckInFollowsYou)}
    >
      <Button
        testID="check-in-confirm"
        textKey={texts.YesCheckIn}
        prefix={<LineIcon name="check" size={20} color={theme.onPrimary} />}
        onPress={onCheckInPress}
      />
    </PopUpModalConfig>
  );
}
