import { Button } from '@/design/button/Button';
import { useIsTapMeant } from '@/design/press/second-tap';
import { useBoostSubmit } from './use-boost-submit';

interface BoostButtonProps {
  alwaysSearch?: boolean;
  /** Shows the draft. As long as it is given, a press does that, and sends nothing. */
  onShow?: () => void;
}

/** Sends the draft, and names what the ride costs with it. */
export function BoostButton({ alwaysSearch = false, onShow }: BoostButtonProps) {
  const { buttonText, isDisabled, isLoading, onBoostPress } = useBoostSubmit({ alwaysSearch });
  // Sending takes the place of showing, in the same button.
  const isTapMeant = useIsTapMeant(!onShow);
  const name = alwaysSearch ? 'search-again' : 'looking_for_rides_boost_click';
  if (onShow) return <Button text={buttonText} testID="open-boost" onPress={onShow} />;
  return (
    <Button
      text={buttonText}
      testID={name}
      disabled={isDisabled}
      isLoading={isLoading || !isTapMeant}
      showLoader={isLoading}
      onPress={onBoostPress}
    />
  );
}
