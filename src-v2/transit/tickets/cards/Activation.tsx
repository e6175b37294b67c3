/*
 * Draws the states of a ticket around its activation: a cover with a lock before it, a banner with
 * the bus after it, and confetti at the moment it happens. The pieces share no state; the caller
 * picks which to show and passes in what they depend on.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Confetti } from '@/design/animations/Confetti';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { AnimatedImage } from '@/design/pictures/AnimatedImage';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { ModeIcon } from '../../modes/ModeIcon';
import { BlurredQRTicket } from '../codes/BlurredQRTicket';
import { MONO } from '../paper/paper';
import { ticketTexts as texts } from '../ticket-texts';

/**
 * Five empty places that only hint at a code to enter. They take no input and are hidden from
 * screen readers; typing happens wherever `onCheckIn` leads.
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

/** Covers a bus ticket until the rider has entered the code of the bus. */
export function ActivationCover({ onCheckIn }: { onCheckIn?(): void }) {
  // Without `onCheckIn` the cover still explains the activation but has no button.
  const theme = useTheme();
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
      <Text textKey={texts.BusOtpIsOnSticker} type="body-4" tone="muted" style={theme.style('text-center')} />
      {onCheckIn && (
        <Button
          textKey={texts.EnterBusOTPtoActivateButton}
          testID="enter-bus-otp-to-activate"
          onPress={onCheckIn}
        />
      )}
    </View>
  );
}

interface ActivatedTicketBannerProps {
  /**
   * Missing or empty, it leaves the whole banner out.
   */
  busFleetID?: string;
  size?: 'md' | 'sm';
}

/** Tells the conductor on which bus a ticket or a pass was activated. */
export function ActivatedTicketBanner({ busFleetID, size = 'md' }: ActivatedTicketBannerProps) {
  const theme = useTheme();
  const logo = useAppSelector(selectAppConfig).assets.activatedTicketLayoutLogo;
  // This return must stay below the hooks above, since React needs them called in the same order
  // on every render.
  if (!busFleetID) return null;
  // The other measures scale with this one: at 36 the line height is 43.2, the logo 57.6 and the
  // bus icon 46.8; at 18 each is half of that.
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
  // `useState` keeps the value of the first render and ignores later ones, so this remembers
  // whether the ticket was already activated on mounting. Another ticket shown by the same
  // instance would still be measured against that first value.
  const [wasActivated] = useState(isActivated);
  // Mounted with false and then given true, it shows confetti; mounted with true, it shows none,
  // so reopening an activated ticket doesn't celebrate again.
  return isActivated && !wasActivated ? <Confetti /> : null;
}
