/*
 * Shows an activated bus ticket as a banner that opens into a large slip for the conductor.
 * ActivatedBus decides whether there is a banner at all and which of two drawings the slip gets,
 * and opens the slip through a ref. The open state lives inside the modal, so the banner does not
 * render again when the slip opens or closes. Both drawings share one coordinate system, over
 * which the modal lays the same text.
 */
import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Confetti } from '@/design/animations/Confetti';
import { Pressable } from '@/design/press/pressables';
import { ScreenshotGuard } from '@/design/qr/ScreenshotGuard';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { TransitCost } from '../../modes/TransitCost';
import type { BusTransitProps } from '../../tickets/data/card-props';
import { MONO } from '../../tickets/paper';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { FullScreenModal } from '../codes/FullScreenModal';
import { ActivatedTicketBanner } from './Activation';

/**
 * Width and height of the slip, both in the drawings' own units and, before scaling, in layout
 * points. The modal multiplies the two by one factor, which keeps the drawing and the box in the
 * same proportion.
 */
const WIDTH = 260;
const HEIGHT = 300;
const VIEW_BOX = `0 0 ${WIDTH} ${HEIGHT}`;
/**
 * A height of 150 is half of HEIGHT, where the two equal halves of text meet, so the dashes run
 * between the bus's code and the route. It has to move along if HEIGHT changes.
 */
const TEAR_LINE = {
  d: 'M22 150H238',
  strokeWidth: 2,
  strokeDasharray: '4 8',
  strokeLinecap: 'round',
} as const;
/**
 * A tooth is 20 units wide, 10 down and 10 up, so 260 / 20 = 13 teeth span the edge exactly. The
 * count drops any fraction, so a WIDTH that is no multiple of 20 would leave the edge short.
 */
const SAW_TOOTH = 'l10 8 10-8'.repeat(WIDTH / 20);

/** A slip from a conductor's roll. */
const TicketSvg = () => (
  <Svg viewBox={VIEW_BOX} width="100%" height="100%">
    <Path d={`M0 0${SAW_TOOTH}V300${'l-10-8-10 8'.repeat(WIDTH / 20)}Z`} fill="#FFE58D" />
    <Path {...TEAR_LINE} stroke="#C9A227" />
  </Svg>
);

/** A card with a notch in each side. */
const ModernTicketSvg = () => (
  <Svg viewBox={VIEW_BOX} width="100%" height="100%">
    <Path
      d="M24 0h212a24 24 0 0124 24v114a12 12 0 000 24v114a24 24 0 01-24 24H24a24 24 0 01-24-24V162a12 12 0 000-24V24A24 24 0 0124 0z"
      fill="#CFE8D0"
    />
    <Rect x={100} y={12} width={60} height={6} rx={3} fill="#8ED18B" />
    <Path {...TEAR_LINE} stroke="#6DB56A" />
  </Svg>
);

export interface BusOtpTicketModalHandle {
  present(): void;
  dismiss(): void;
}

interface BusOtpTicketModalProps {
  ref: Ref<BusOtpTicketModalHandle>;
  card: BusTransitProps;
}

/**
 * An activated bus ticket for a conductor who is a few seats away: the bus's code, the route and the fare.
 */
function BusOtpTicketModal({ ref, card, drawing }: BusOtpTicketModalProps & { drawing: ReactNode }) {
  const theme = useTheme();
  const [isOpen, setIsOpen] = useState(false);
  const { width, height } = useWindowDimensions();
  // Keeps 36 points free on each side and never enlarges. A window of 320 by 640 allows 248 / 260
  // = 0.95 across and 568 / 300 = 1.89 down, so the slip becomes 248 by about 286. The code's font
  // size shrinks by the same factor, after its length has been allowed for: five characters get
  // the full 56, eight get 320 / 8 = 40.
  const scale = Math.min(1, (width - 72) / WIDTH, (height - 72) / HEIGHT);
  const dismiss = () => setIsOpen(false);
  // Has to come before the early return: the handle must exist while the slip is closed, or the
  // banner would have nothing to call present on.
  useImperativeHandle(ref, () => ({ present: () => setIsOpen(true), dismiss }));
  if (!isOpen) return null;
  const half = theme.style('flex-1 items-center justify-center gap-1 px-4');
  return (
    <FullScreenModal titleKey={texts.ActivatedTicket} onClose={dismiss}>
      <ScreenshotGuard>
        <View testID="bus-otp-ticket" style={{ width: WIDTH * scale, height: HEIGHT * scale }}>
          <View style={StyleSheet.absoluteFill}>{drawing}</View>
          <View style={half}>
            <Text textKey={texts.TicketBusCode} type="body-5" />
            <Text
              textWithoutTranslation={card.fleetNo}
              style={[
                MONO,
                { fontSize: Math.min(56, 320 / (card.fleetNo?.length || 1)) * scale, lineHeight: 64 },
              ]}
            />
          </View>
          <View style={half}>
            <Text textWithoutTranslation={card.busNo.toUpperCase()} type="title-3" />
            <Text
              textWithoutTranslation={`${card.source} → ${card.destination}`}
              type="body-1"
              numberOfLines={2}
              style={theme.style('text-center')}
            />
            <TransitCost cost={card.transitCost} type="subhead-700" />
          </View>
        </View>
      </ScreenshotGuard>
      <Confetti />
    </FullScreenModal>
  );
}

/**
 * Both editions take the same props and differ only in the drawing, which lets ActivatedBus swap
 * one for the other.
 */
const BusOtpTicketModalType1 = (props: BusOtpTicketModalProps) => (
  <BusOtpTicketModal {...props} drawing={<TicketSvg />} />
);

const BusOtpTicketModalType2 = (props: BusOtpTicketModalProps) => (
  <BusOtpTicketModal {...props} drawing={<ModernTicketSvg />} />
);

/**
 * The banner of an activated ticket, in editions that have one. A press enlarges it, in one of two designs.
 */
export function ActivatedBus({ card, isOneOfSeveral }: { card: BusTransitProps; isOneOfSeveral?: boolean }) {
  const t = useTranslate();
  const modal = useRef<BusOtpTicketModalHandle>(null);
  // The choice is between component types, so if isOneOfSeveral changes while the slip is open,
  // React mounts a new modal, and that one starts closed.
  const Enlarged = isOneOfSeveral ? BusOtpTicketModalType1 : BusOtpTicketModalType2;
  const { flowConfig, assets } = useAppSelector(selectAppConfig);
  // Either setting is enough: the activation flow, or a logo made for the banner. A card without a
  // fleet number shows nothing in both cases.
  const hasBanner = flowConfig.busTicketActivationFlow || !!assets.activatedTicketLayoutLogo;
  if (!card.fleetNo || !hasBanner) return null;
  return (
    <>
      <Pressable
        testID="show-bus-otp-ticket"
        eventName="show-bus-otp-ticket"
        accessibilityRole="button"
        accessibilityHint={t(texts.ShowTicketToConductor)}
        onPress={() => modal.current?.present()}
      >
        <ActivatedTicketBanner busFleetID={card.fleetNo} />
      </Pressable>
      <Enlarged ref={modal} card={card} />
    </>
  );
}
