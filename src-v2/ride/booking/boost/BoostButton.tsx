import { Button } from '@/design/button/Button';
import { useBoostSubmit } from './use-boost-submit';

/** Sends the draft, and names what the ride costs with it. */
export function BoostButton({ alwaysSearch = false }: { alwaysSearch?: boolean }) {
  const { buttonText, isDisabled, isLoading, onBoostPress } = useBoostSubmit({ alwaysSearch });
  const name = alwaysSearch ? 'search-again' : 'looking_for_rides_boost_click';
  return (
    <Button
      text={buttonText}
      testID={name}
      disabled={isDisabled}
      isLoading={isLoading}
      onPress={onBoostPress}
    />
  );
}
