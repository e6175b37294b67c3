import { useIsTapMeant } from '../press/second-tap';
import { Button, type ButtonProps } from './Button';

/**
 * An answer to a question that takes the place of another within a sheet, or on a screen. For a moment it
 * takes no press: a second tap on the button that has led here would answer before the question could be
 * read. A sheet that comes sees to that by itself.
 */
export function AnswerButton({ isLoading = false, ...button }: ButtonProps) {
  const isTapMeant = useIsTapMeant();
  return <Button {...button} isLoading={isLoading || !isTapMeant} showLoader={isLoading} />;
}
