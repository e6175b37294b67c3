import { useEffect } from 'react';
import { RideChecksType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { useEachSecond } from '@/app/time/each-second';
import { Text } from '@/design/text/Text';
import { getExpiryTime, HURRY_MINUTES } from '../stage/code-expiry';

/** How long a start code without a driver still holds. The rider is asked what to do once it is over. */
export function CodeTimeLeft({ createdAt }: { createdAt: string }) {
  const text = useEachSecond(() => getExpiryTime(createdAt).text);
  const minutes = useEachSecond(() => getExpiryTime(createdAt).minutes);
  const isOver = minutes < 0;
  useEffect(() => {
    if (isOver) dispatch(sessionActions.setRideCheckType(RideChecksType.OtpRideExpired));
  }, [isOver]);
  return (
    <Text
      testID="code-time-left"
      textWithoutTranslation={text}
      type="title-2"
      tone={minutes < HURRY_MINUTES ? 'danger' : 'text'}
      style={{ fontVariant: ['tabular-nums'] }}
    />
  );
}
