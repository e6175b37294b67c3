/*
 * Draws a sheet for a pass that was refused, with a picture, a reason and one button. It keeps no
 * state: the parent shows it by rendering it and takes it away in onClose, which both the sheet
 * and the button call.
 */
import Svg, { Circle, Path } from 'react-native-svg';
import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { codeTexts as texts } from '../code-texts';

/** A ticket that was turned away. */
const TicketBookingFailed = () => (
  <Svg width={112} height={84} viewBox="0 0 112 84" aria-hidden>
    <Path
      d="M10 18a6 6 0 016-6h72a6 6 0 016 6v10a9 9 0 000 18v10a6 6 0 01-6 6H16a6 6 0 01-6-6V46a9 9 0 000-18z"
      fill="#FBE3A6"
    />
    <Path d="M68 16v42" stroke="#C99A2E" strokeWidth={3} strokeDasharray="5 6" strokeLinecap="round" />
    <Path d="M24 28h30M24 38h20" stroke="#C99A2E" strokeWidth={4} strokeLinecap="round" />
    <Circle cx={90} cy={62} r={17} fill="#D64545" />
    <Path d="M84 56l12 12M96 56L84 68" stroke="#FFFFFF" strokeWidth={4} strokeLinecap="round" />
  </Svg>
);

/** Tells why a pass wasn't accepted on the bus, in the backend's words where it has some. */
export const PassVerificationFailedModal = ({
  errorMessage,
  onClose,
}: {
  /**
   * An empty string is allowed and selects the translated general text. Any other string is shown
   * as it is, untranslated, so it must already be readable to the rider.
   */
  errorMessage: string;
  /**
   * Has to clear whatever makes the parent render this sheet, as nothing here hides it.
   */
  onClose(): void;
}) => (
  <ShownSheet onClose={onClose}>
    <SheetFrame titleKey={texts.VerificationFailedExclamation} testID="pass-verification-failed">
      <TicketBookingFailed />
      {errorMessage ? (
        <Text textWithoutTranslation={errorMessage} type="body-2" tone="muted" />
      ) : (
        <Text
          textKey={texts.WeCouldntVerifyYourPassPleaseTryAgainOrContactSupportIfTheIssuePersists}
          type="body-2"
          tone="muted"
        />
      )}
      <Button textKey="GotIt" testID="pass_verification_failed_close" onPress={onClose} />
    </SheetFrame>
  </ShownSheet>
);
