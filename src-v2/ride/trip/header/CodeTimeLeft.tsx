/*
 * Works out each second what is left of the code's time, and shows it in the danger tone once
 * fewer than HURRY_MINUTES remain. When the minutes drop below zero, an effect sets the ride check
 * of this booking to OtpRideExpired in the session.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { RideChecksType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { useEachSecond } from '@/app/time/use-each-second';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { defineTexts } from '@/i18n/define-texts';
import { getExpiryTime, HURRY_MINUTES } from '../../stage/code-expiry';

const texts = defineTexts({ TicketValidFor: 'Valid for' });

/** How long a start code without a driver still holds. The rider is asked what to do once it is over. */
export function CodeTimeLeft({ bookingId, start }: { bookingId: string; start: string }) {
  const text = useEachSecond(() => getExpiryTime(start).text);
  const minutes = useEachSecond(() => getExpiryTime(start).minutes);
  // At 0 minutes the code still holds. The effect depends on this boolean and not on the minutes,
  // so it runs at the crossing instead of at each tick, and at mount for a code that is over
  // already.
  const isOver = minutes < 0;
  useEffect(() => {
    if (isOver) dispatch(sessionActions.setRideCheckType(RideChecksType.OtpRideExpired, bookingId));
  }, [isOver, bookingId]);
  return (
    <View style={[tailwind.style('items-end'), { maxWidth: 88 }]}>
      <Text textKey={texts.TicketValidFor} type="body-4" tone="muted" style={tailwind.style('text-right')} />
      <Text
        testID="code-time-left"
        textWithoutTranslation={text}
        type="title-2"
        tone={minutes < HURRY_MINUTES ? 'danger' : 'text'}
        style={{ fontVariant: ['tabular-nums'] }}
      />
    </View>
  );
}
