import { Button } from '@/design/button/Button';
import { useIsTapMeant } from '@/design/press/second-tap';
import { useBoostSubmit } from './use-boost-submit';

interface BoostButtonProps {
  alwaysSearch?: boolean;
  /** Shows the draft. As long as it is given, only what the rider has chosen is sent at once. */
  onShow?: () => void;
}

/** Sends the draft, and names what the ride costs with it. */
export function BoostButton({ alwaysSearch = false, onShow }: BoostButtonProps) {
  const { buttonText, isDisabled, isChosen, isLoading, onBoostPress } = useBoostSubmit({ alwaysSearch });
  const show = isChosen && !isDisabled ? undefined : onShow;
  // Sending takes the place of showing, in the same button.
  const isTapMeant = useIsTapMeant(!show);
  const name = alwaysSearch ? 'search-again' : 'looking_for_rides_boost_click';
  if (show) return <Button text={buttonText} testID="open-boost" onPress={show} />;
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
