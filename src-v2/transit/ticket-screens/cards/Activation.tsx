/*
 * Draws the two faces of a bus ticket around its activation: a blurred code under a lock while the
 * bus's code is still owed, and a banner with the fleet number once there is one. On the cover, a
 * code found in the store for the leg's route allows a one-tap confirmation, which goes to
 * activateTicket; typing a code is left to the onCheckIn callback. Nothing here records that a
 * ticket has been activated. The banner and the confetti follow from their props alone, so the
 * cover goes away only when its parent stops rendering it.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Confetti } from '@/design/animations/Confetti';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { AnimatedImage } from '@/design/pictures/AnimatedImage';
import { hapticEffect } from '@/design/press/haptics';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { activateTicket } from '../../bus-boarding/code/activate-ticket';
import { selectBusOnRoute } from '../../bus-boarding/code/bus-otp-slice';
import { busExtrasOf } from '../../legs/leg-extras';
import { ModeIcon } from '../../modes/ModeIcon';
import { MONO } from '../../tickets/paper';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { BlurredQRTicket } from '../codes/BlurredQRTicket';

/**
 * Decoration only: the five cells hold dots instead of digits, take no input and are hidden from
 * screen readers.
 */
function BusOTPIndicator() {
  const theme = useTheme();
  return (
    <View aria-hidden style={theme.style('flex-row gap-1.5')}>
      {[1, 2, 3, 4, 5].map(place => (
        <View
          key={place}
          style={theme.style('w-9 h-11 items-center justify-center rounded-xl border border-line bg-surface')}
        >
          <View style={theme.style('w-2 h-2 rounded-full bg-faint')} />
        </View>
      ))}
    </View>
  );
}

interface ActivationCoverProps {
  journeyId: string;
  leg: LegInfo;
  /** Leads to the keypad for the bus's code. */
  onCheckIn?(): void;
}

/**
 * Covers a bus ticket until the rider has entered the code of the bus. Whoever bought it
 * by that code only confirms it.
 */
export function ActivationCover({ journeyId, leg, onCheckIn }: ActivationCoverProps) {
  const theme = useTheme();
  const { isRunning, run } = useOneAtATime();
  // A leg may have no bus extras, in which case the selector is asked with an undefined route.
  // Whether a code comes back decides the lower half of the cover: with one, the question names it
  // and the confirm button appears, while the keypad button steps back to secondary; without one,
  // the keypad button is the primary and only way on.
  const busCode = useAppSelector(state => selectBusOnRoute(state, busExtrasOf(leg)?.routeCode));
  const activate = (code: string) =>
    run(async () => {
      // The vibration waits for the result and comes only when it is truthy. Any other result
      // changes nothing in this component, so the cover stays up and the button can be pressed
      // again.
      if (await activateTicket({ legInfo: leg, journeyId, legOrder: leg.order }, code))
        hapticEffect('notificationSuccess');
    });
  return (
    <View testID="ticket-awaits-activation" style={theme.style('gap-3')}>
      <BlurredQRTicket>
        <View style={theme.style('items-center gap-3')}>
          <LineIcon name="lock" size={28} />
          <Text
            textKey={texts.ToBeActivatedOnlyInsideBus}
            type="callout-1"
            style={theme.style('max-w-56 text-center')}
          />
          <BusOTPIndicator />
        </View>
      </BlurredQRTicket>
      <Text
        textKey={busCode ? texts.AreYouOnBus : texts.BusOtpIsOnSticker}
        args={busCode ? [busCode] : undefined}
        type={busCode ? 'subhead-1' : 'body-4'}
        tone={busCode ? 'text' : 'muted'}
        style={theme.style('text-center')}
      />
      {busCode && (
        <Button
          textKey={texts.ActivateHere}
          testID="activate-on-bus"
          isLoading={isRunning}
          onPress={() => activate(busCode)}
        />
      )}
      {onCheckIn && (
        <Button
          type={busCode ? 'secondary' : 'primary'}
          textKey={texts.EnterBusOTPtoActivateButton}
          testID="enter-bus-otp-to-activate"
          onPress={onCheckIn}
        />
      )}
    </View>
  );
}

interface ActivatedTicketBannerProps {
  busFleetID?: string;
  size?: 'md' | 'sm';
}

/** Tells the conductor on which bus a ticket or a pass was activated. */
export function ActivatedTicketBanner({ busFleetID, size = 'md' }: ActivatedTicketBannerProps) {
  const theme = useTheme();
  const logo = useAppSelector(selectAppConfig).assets.activatedTicketLayoutLogo;
  // An empty fleet number counts as none. The hooks stand above this return because React needs
  // them called in the same order on every render.
  if (!busFleetID) return null;
  // The other measures follow from this one: at 36 the text line is 43.2 high, a logo 57.6 square
  // and the bus icon 46.8; at 18 each is half of that.
  const fontSize = size === 'md' ? 36 : 18;
  return (
    <View
      testID="activated-ticket"
      style={theme.style('flex-row items-center px-4 py-3 rounded-2xl bg-success')}
    >
      <View style={theme.style('flex-1')}>
        <View style={theme.style('flex-row items-center gap-1.5')}>
          <LineIcon name="check" size={16} strokeWidth={3} color={theme.onInverse} />
          <Text
            textKey={texts.ActivatedTicket}
            type={size === 'md' ? 'callout-1' : 'body-7'}
            tone="onInverse"
          />
        </View>
        <Text
          textWithoutTranslation={busFleetID}
          tone="onInverse"
          style={[MONO, { fontSize, lineHeight: fontSize * 1.2, letterSpacing: 4 }]}
        />
      </View>
      {logo ? (
        <AnimatedImage
          aria-hidden
          image={logo}
          resizeMode="contain"
          style={{ width: fontSize * 1.6, height: fontSize * 1.6 }}
        />
      ) : (
        <ModeIcon type="bus" size={fontSize * 1.3} color={theme.onInverse} />
      )}
    </View>
  );
}

/** A shower of paper over a ticket that is activated while it is on screen. */
export function ConfettiAnimation({ isActivated }: { isActivated: boolean }) {
  // Keeps the value of the first render, as useState ignores its argument afterwards. A ticket
  // that mounts activated holds true and gets no confetti; one that mounts with false gets it as
  // soon as the prop turns true. A remount starts the comparison afresh.
  const [wasActivated] = useState(isActivated);
  return isActivated && !wasActivated ? <Confetti /> : null;
}
