import { defineTexts } from '@/i18n/define-texts';
import { onSafetyBtnClick } from '../../trip/open-safety';
import { MapPill } from '../../trip/screen/MapPill';

const texts = defineTexts({ Safety: 'Safety' });

/** The ride's own way to help, which would else be gone with its screen. */
export const SafetyAfterRide = ({ bookingId, hasText }: { bookingId: string; hasText?: boolean }) => (
  <MapPill
    testID="review_feedback_safety"
    icon="shield"
    textKey={texts.Safety}
    keepsText={hasText}
    onPress={() => onSafetyBtnClick(bookingId)}
  />
);
