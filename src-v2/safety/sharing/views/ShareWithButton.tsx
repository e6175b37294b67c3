/*
 * Draws a button that runs `shareOnPress` through `useOneAtATime` and shows as loading meanwhile;
 * the visible text names nobody, so the accessibility label carries the contact's name to tell one
 * row from another.
 */
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { Button } from '@/design/button/Button';
import { useTranslate } from '@/i18n/translate';
import { sharingTexts } from './sharing-texts';

interface ShareWithButtonProps {
  name?: string;
  shareOnPress(): Promise<unknown>;
}

/** For a contact's row. */
export function ShareWithButton({ name = '', shareOnPress }: ShareWithButtonProps) {
  const t = useTranslate();
  const { isRunning, run } = useOneAtATime();
  return (
    <Button
      testID="share-with-contact"
      size="md"
      textKey={sharingTexts.ShareWithContact}
      accessibilityLabel={t(sharingTexts.ShareWithName, [name])}
      isLoading={isRunning}
      onPress={() => run(shareOnPress)}
    />
  );
}
