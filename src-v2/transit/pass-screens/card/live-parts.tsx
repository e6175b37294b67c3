import { View } from 'react-native';
import { cityOffsetMs } from '@/app/time/city-clock';
import { useTrustedTime } from '@/app/time/trusted-time';
import { QrCode } from '@/design/qr/QrCode';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatDateTime } from '@/i18n/formats/dates';
import { MONO } from '../../tickets/paper';

const QR_EVERY_MS = 5000;
const QR_GROUND = '#E6DDC1';

/** A pass's code. It holds the trusted time, so that a picture of it is soon out of date. */
export function BusQR({ passId, passNo, size = 46 }: { passId?: string; passNo?: string; size?: number }) {
  const now = useTrustedTime(QR_EVERY_MS);
  return (
    <View style={{ padding: 8, borderRadius: 12, backgroundColor: QR_GROUND }}>
      <QrCode
        value={passId ? `${passId}_${now}` : JSON.stringify({ passNo })}
        size={size}
        backgroundColor={QR_GROUND}
      />
    </View>
  );
}

/** The day and the running time by a clock that the rider can't set. */
export function CurrentDateTime({ zoom = 1 }: { zoom?: number }) {
  const theme = useTheme();
  const time = useTrustedTime(1000);
  const inCity = new Date(time + cityOffsetMs(time));
  const clock = inCity.toISOString().slice(11, 19);
  const sized = (fontSize: number) => ({
    fontSize: fontSize * zoom,
    lineHeight: fontSize * zoom * 1.25,
  });
  return (
    <View testID="pass-clock" style={theme.style('items-center px-2.5 py-1.5 rounded-xl bg-surface')}>
      <Text
        textWithoutTranslation={formatDateTime(inCity, 'MMM D', 0)}
        tone="muted"
        style={[MONO, sized(11)]}
      />
      <Text textWithoutTranslation={clock} numberOfLines={1} style={[MONO, sized(18)]} />
    </View>
  );
}
