import { useAppSelector } from '@/app/store/hooks';
import { defineTexts } from '@/i18n/define-texts';
import { selectIsSosRunning, selectSosId } from '@/safety/sos/sos-slice';
import { MapPill } from '../shared/MapPill';
import { isSosRunning } from '../sos-running';
import { onSafetyBtnClick } from './open-safety';

const texts = defineTexts({ Safety: 'Safety', SosOn: 'SOS: On' });

interface SafetyPillProps {
  bookingId: string;
  testID: string;
  /** Shows its text on the smallest phone, too. */
  keepsText?: boolean;
}

/** A ride's way to help, from its start to its review. */
export function SafetyPill({ bookingId, ...props }: SafetyPillProps) {
  const isSosOn = useAppSelector(state => isSosRunning(state, bookingId));
  const isUnsent = useAppSelector(state => selectIsSosRunning(state) && !selectSosId(state));
  return (
    <MapPill
      {...props}
      icon="shield"
      textKey={isSosOn && !isUnsent ? texts.SosOn : texts.Safety}
      isAlarm={isSosOn}
      onPress={() => onSafetyBtnClick(bookingId)}
    />
  );
}
