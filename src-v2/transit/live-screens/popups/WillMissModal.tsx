/*
 * Tells the rider that their vehicle is lost to them and sets out what they can do instead.
 * Everything turns on whether a next one comes soon enough: that decides the message, the button
 * for taking it and, for modes other than bus, whether a direct ride is offered. Other options can
 * be chosen in each case.
 */
import type { ReactNode } from 'react';
import { Button } from '@/design/button/Button';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { isLongWait, timeIn } from '../../live/engine/props/live-words';
import { liveTexts } from '../../live/live-texts';
import { screenTexts } from '../../live/screen-texts';
import { MODES } from '../../modes/modes';
import { VehiclePicture } from '../pieces/VehiclePicture';
import { PopUpModalConfig } from '../sheets/PopUpModalConfig';
import type { WillMissProps } from './popup-rules';
import { popupTexts as texts } from './popup-texts';

/**
 * Says that the rider will miss, or has missed, the vehicle
 * they were heading for. The children offer other buses.
 */
export function WillMissModal({
  mode,
  userHasMissed,
  destination,
  nextArrival,
  children,
  ...on
}: WillMissProps & { children?: ReactNode }) {
  const t = useTranslate();
  const theme = useTheme();
  // False both when no later vehicle is known and when it is a long wait away, so in neither case
  // is the rider urged to take the next one.
  const hasNext = nextArrival !== undefined && !isLongWait(nextArrival);
  // Used only when hasNext is false, and tells its two cases apart: nothing later at all, or a
  // later one given by its time.
  const later =
    nextArrival === undefined
      ? t(texts.NoLaterVehicleTo, [destination])
      : t(liveTexts.StepNextAt, [timeIn(nextArrival)]);
  // An arrival in 0 minutes is told as 1. The picture shrinks from 220 to 140 when children need
  // the space. A bus rider is offered a direct ride in any case, others only when no next vehicle
  // comes soon.
  return (
    <PopUpModalConfig
      isNotice
      testID="popup-will-miss"
      picture={<VehiclePicture name={MODES[mode].picture} width={children ? 140 : 220} />}
      title={t(userHasMissed ? texts.YouMissedVehicle : texts.YouWillMissVehicle, [
        t(MODES[mode].label).toLowerCase(),
      ])}
      message={hasNext ? t(texts.NextVehicleToIn, [destination, Math.max(nextArrival, 1)]) : later}
      onClosePress={on.onClosePress}
    >
      {children}
      {hasNext && (
        <Button
          testID="popup-take-next"
          eventName="skip-and-take-next-button"
          textKey={screenTexts.TakeTheNextOne}
          onPress={on.onSkipAndTakeNextPress}
        />
      )}
      <Button
        type="secondary"
        bgColor={theme.surface}
        testID="popup-other-options"
        eventName="other-options-button"
        textKey={texts.OtherOptions}
        onPress={on.onOtherOptionsPress}
      />
      {(mode === 'bus' || !hasNext) && (
        <Button
          type="clear"
          testID="popup-direct-ride"
          eventName="direct-ride-button"
          textKey={screenTexts.BookDirectRide}
          onPress={on.bookDirectRide}
        />
      )}
    </PopUpModalConfig>
  );
}
