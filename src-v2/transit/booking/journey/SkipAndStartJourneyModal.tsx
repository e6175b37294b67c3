/*
 * Explains in a sheet what starting without a ticket means, with a picture and lines of text taken
 * from the city's config. Each picture has a drawn fallback, so the sheet is complete even when
 * the config names no images.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { PictureOrFallback } from '@/design/pictures/PictureOrFallback';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { footerTexts } from '../footer/footer-texts';

interface SkipAndStartProps {
  /**
   * The texts serve as React keys, so no two entries may read the same. They are shown
   * untranslated, and an entry without an iconUrl gets a green tick.
   */
  skipAndStartConfig: { text: readonly { text: string; iconUrl?: string }[]; illustration_url?: string };
  /**
   * Runs for the button and for the sheet's own closing; the caller must then stop rendering the
   * modal.
   */
  onClose(): void;
}

/** What the app does for a rider who travels on a pass or a paper ticket. */
export function SkipAndStartJourneyModal({ skipAndStartConfig, onClose }: SkipAndStartProps) {
  const theme = useTheme();
  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame titleKey={footerTexts.StartYourJourneyWithoutATicket} testID="skip-and-start">
        <PictureOrFallback
          url={skipAndStartConfig.illustration_url}
          resizeMode="cover"
          style={theme.style('h-32 p-4 rounded-2xl bg-infoSoft')}
        >
          <DrawnPicture name="metro" />
        </PictureOrFallback>
        {skipAndStartConfig.text.map(({ text, iconUrl }) => (
          <View key={text} style={theme.style('flex-row items-center gap-3')}>
            <PictureOrFallback url={iconUrl} style={theme.style('w-5 h-5')}>
              <LineIcon name="check" size={20} color={theme.success} />
            </PictureOrFallback>
            <Text textWithoutTranslation={text} type="body-2" style={theme.style('flex-1')} />
          </View>
        ))}
        <Button textKey="GotIt" testID="skip_and_start_modal_got_it" onPress={onClose} />
      </SheetFrame>
    </ShownSheet>
  );
}
