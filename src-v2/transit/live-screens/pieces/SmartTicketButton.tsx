import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { BuyTicketsButton } from '../../booking/journey/BuyTicketsButton';
import { screenTexts as texts } from '../../live/screen-texts';

interface SmartTicketButtonProps {
  onPressViewTicket?(): void;
  /** Given where one of the rider's passes covers the leg. */
  onVerifyPass?(): void;
}

/**
 * Shows the journey's ticket, or activates the pass that takes its place. A journey with neither can buy one.
 */
export function SmartTicketButton({ onPressViewTicket, onVerifyPass }: SmartTicketButtonProps) {
  const theme = useTheme();
  const isPass = useAppSelector(selectNewFeatureFlags).passEnabled && !!onVerifyPass;
  const onPress = isPass ? onVerifyPass : onPressViewTicket;
  if (!onPress) return <BuyTicketsButton />;
  return (
    <Button
      testID="show-ticket-button"
      textKey={isPass ? texts.ActivatePass : texts.ShowTicket}
      prefix={<LineIcon name={isPass ? 'pass' : 'ticket'} size={20} color={theme.onPrimary} />}
      onPress={() => onPress()}
    />
  );
}
