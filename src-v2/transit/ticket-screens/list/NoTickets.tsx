/*
 * Fills the place of a ticket list that has nothing in it with a picture, a title and at most one
 * button. The callbacks that the caller passes decide the rest: with onChat the button leads to
 * support, otherwise with onBuy to a purchase, and with neither there is no button. The drawing
 * made of plain shapes is handed to ClipOrDrawing along with the clip's uri.
 */
import Svg, { G, Path, Rect } from 'react-native-svg';
import { VIDEO_ASSETS } from '@/config/video-assets';
import { StateView } from '@/design/screen/StateView';
import { ClipOrDrawing } from '@/design/video/ClipOrDrawing';
import type { TextKey } from '@/i18n/english';
import { ticketTexts as texts } from '../../tickets/ticket-texts';

const TwoTickets = () => (
  <Svg width={180} height={132} viewBox="0 0 180 132">
    <G transform="rotate(-10 80 70)">
      <Rect x={18} y={24} width={128} height={72} rx={14} fill="#CCE6F6" />
    </G>
    <G transform="rotate(5 100 80)">
      <Path
        d="M48 44h100a14 14 0 0114 14v14a9 9 0 000 18v14a14 14 0 01-14 14H48a14 14 0 01-14-14V90a9 9 0 000-18V58a14 14 0 0114-14z"
        fill="#FFE58D"
      />
      <Path
        d="M56 68h38M56 82h26M56 96h32"
        stroke="#470F2D"
        strokeWidth={5}
        strokeLinecap="round"
        opacity={0.75}
      />
      <Path
        d="M112 52v58"
        stroke="#470F2D"
        strokeWidth={2}
        strokeDasharray="3 6"
        strokeLinecap="round"
        opacity={0.4}
      />
      <Path d="M122 69h9v9h-9zM135 69h9v9h-9zM122 82h9v9h-9zM138 85h6v6h-6z" fill="#470F2D" />
    </G>
  </Svg>
);

interface NoTicketsProps {
  titleKey?: TextKey;
  /** Offered to those who have paid and got none. */
  onChat?(): void;
  onBuy?(): void;
}

export function NoTickets({ titleKey = texts.NoTicketsYet, onChat, onBuy }: NoTicketsProps) {
  // If both callbacks are given, onChat wins, as ?? moves on to onBuy only when the left side is
  // undefined. With onChat the description is dropped too, so a rider who has paid doesn't read
  // NoTicketsYetDetail.
  return (
    <StateView
      testID="no-tickets"
      picture={<ClipOrDrawing uri={VIDEO_ASSETS.EMPTY_TICKET_SCREEN.videoUrl} drawing={<TwoTickets />} />}
      titleKey={titleKey}
      descriptionKey={onChat ? undefined : texts.NoTicketsYetDetail}
      action={
        (onChat && { textKey: texts.ChatWithSupport, onPress: onChat, testID: 'no-tickets-chat' }) ??
        (onBuy && { textKey: texts.BuyATicket, onPress: onBuy, testID: 'no-tickets-buy' })
      }
    />
  );
}
