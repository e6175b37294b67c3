/*
 * Draws a whole ticket card from plain values: the Landmarks picture on top, the ticking
 * CurrentDateTime over its lower right corner, and a row with the name, the last day and the price
 * below. It keeps no state and reads no pass, so PurchasedPassFlow picks the fields out of the
 * pass and hands them in. The clock renews itself inside its own component, so the picture needn't
 * be drawn again each second.
 */
import { View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { formatPassDay } from '../../passes/pass-dates';
import { passTexts as texts } from '../../passes/pass-texts';
import { CurrentDateTime } from './live-parts';

/**
 * Later shapes cover earlier ones, so the order counts: ground and sun, then buildings, and the
 * water last, over their feet. The picture fills its frame unstretched; what doesn't fit is cut at
 * the top or equally at both sides, which keeps the water in view.
 */
const Landmarks = () => (
  <Svg width="100%" height="100%" viewBox="0 0 340 170" preserveAspectRatio="xMidYMax slice">
    <Rect width={340} height={170} fill="#FFD9C2" />
    <Circle cx={262} cy={52} r={26} fill="#FFF1C9" />
    <Path d="M0 150V118h22V96h18v54h130v-40h20V92h24v30h26v-14h30v22h34v-26h36v46z" fill="#F6B48C" />
    <Path d="M52 150l6-30h5l4-24h5l4-22h5l3-18h24l3 18h5l4 22h5l4 24h5l6 30zM86 56v-8h20v8z" fill="#C8623A" />
    <Path d="M88 150v-18a8 8 0 0116 0v18zM66 118h60v3H66zM75 94h42v3H75z" fill="#FFD9C2" />
    <Path d="M158 150l5-84h14l5 84zM160 62h20v-6l-10-12-10 12z" fill="#9E4526" />
    <Path d="M162 86h16v10h-17zM160 116h20v10h-21z" fill="#FFF1C9" />
    <Path d="M0 146q21-8 42 0t43 0 42 0 43 0 42 0 43 0 42 0 43 0v24H0z" fill="#3E8FB0" />
  </Svg>
);

/** A visitor's ticket for all buses. It has no photo; its running clock shows that it is no picture. */
export function DavoActiveTicket({
  price = 100,
  ticketName = 'Chennai Zar Ticket',
  validTill,
}: {
  /**
   * Printed as it comes, without rounding. The default stands in only for undefined, so a price of
   * 0 shows as ₹ 0.
   */
  price?: number;
  ticketName?: string;
  validTill: string;
}) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <View testID="tourist-pass" style={theme.style('gap-3 p-3 rounded-[28px] border border-line bg-surface')}>
      <View>
        <View
          role="img"
          aria-label={t(texts.TouristTicketPicture)}
          style={theme.style('h-44 rounded-[20px] overflow-hidden')}
        >
          <Landmarks />
        </View>
        <View style={theme.style('absolute bottom-2 right-2')}>
          <CurrentDateTime />
        </View>
      </View>
      <View style={theme.style('flex-row items-center gap-3 px-2 pb-1')}>
        <View style={theme.style('flex-1')}>
          <Text textWithoutTranslation={ticketName} type="subhead-700" />
          <Text
            textWithoutTranslation={`${t(texts.PassValidTillLabel)} ${formatPassDay(validTill)}`}
            type="body-4"
            tone="muted"
          />
        </View>
        <Text textWithoutTranslation={`₹ ${price}`} type="subhead-700" />
      </View>
    </View>
  );
}
