import { useIsTapMeant } from '../press/second-tap';
import { Button, type ButtonProps } from './Button';

/**
 * An answer to a question that has just come up. For a moment it takes no press: a second tap on the button that has led here
 * would answer before the question could be read.
 */
export function AnswerButton({ isLoading = false, ...button }: ButtonProps) {
  const isTapMeant = useIsTapMeant();
  return <Button {...button} isLoading={isLoading || !isTapMeant} showLoader={isLoading} />;
}
