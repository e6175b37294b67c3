import { Button } from '@/design/button/Button';
import { useTranslate } from '@/i18n/translate';
import { sharingTexts } from './sharing-texts';

interface ShareWithButtonProps {
  name?: string;
  isLoading: boolean;
  shareOnPress(): void;
}

/** For a contact's row. */
export function ShareWithButton({ name = '', isLoading, shareOnPress }: ShareWithButtonProps) {
  const t = useTranslate();
  return (
    <Button
      testID="share-with-contact"
      size="md"
      textKey={sharingTexts.ShareWithContact}
      accessibilityLabel={t(sharingTexts.ShareWithName, [name])}
      isLoading={isLoading}
      onPress={shareOnPress}
    />
  );
}
