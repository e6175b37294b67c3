/*
 * Shows the shared button under a fixed test ID, renaming the text props and passing the disabled
 * state and press handler through unchanged.
 */
import { Button } from '@/design/button/Button';
import type { DefinedTextKey } from '@/i18n/define-texts';

interface BookTicketButtonProps {
  buttonTextKey: DefinedTextKey;
  buttonTextArgs?: readonly string[];
  disabled?: boolean;
  onPress(): void;
}

export const BookTicketButton = ({ buttonTextKey, buttonTextArgs, ...button }: BookTicketButtonProps) => (
  <Button {...button} textKey={buttonTextKey} args={buttonTextArgs} testID="book-ticket-button" />
);
