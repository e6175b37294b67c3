/*
 * Renders a pop-up that asks the rider to add the address of one kind of place, with a button to
 * do so and one to put it off. The sheet is controlled through a ref shared by context, so this
 * component can dismiss it but leaves opening it to other holders of the ref. The place itself is
 * not saved here: the add button only tells the caller.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { FavouriteTagIcon } from './FavouriteTagIcon';
import type { ShortcutPlace } from './missing-shortcut-location';

/**
 * The {0} is filled from args with the translated name of the place kind, so the sentence and the
 * name are translated separately.
 */
const texts = defineTexts({
  SetYourLocationTypeLocation: 'Set your {0} location',
  AddYourLocationTypeAddressToBookRidesQuickerEveryDay:
    'Add your {0} address to book rides quicker every day.',
  AddPlaceLater: "I'll do it later",
  Add: 'Add',
});

/** Invites the rider to save the place that a shortcut leads to. */
export function ShortcutLocationModal({
  locationType,
  onAdd,
}: {
  /**
   * While this is undefined the modal stays mounted without content, and there is no place name to
   * translate.
   */
  locationType?: ShortcutPlace;
  /**
   * Pressing the add button calls this and nothing else; closing the sheet is left to the caller.
   */
  onAdd(): void;
}) {
  const t = useTranslate();
  const theme = useTheme();
  // The inset becomes padding, which keeps the last button clear of the system area at the bottom
  // of the screen.
  const { bottom } = useSafeAreaInsets();
  const { shortcutLocationModalRef: sheet } = useRefsContext();
  return (
    <PopUpModal sheetRef={sheet} borderRadius={24}>
      {locationType && (
        <View style={[theme.style('px-6 pt-6 gap-2'), { paddingBottom: bottom }]}>
          <View
            style={theme.style(
              'self-center w-14 h-14 mb-2 rounded-full items-center justify-center bg-accent',
            )}
          >
            <FavouriteTagIcon tag={locationType} size={26} color={theme.onAccent} />
          </View>
          <Text
            textKey={texts.SetYourLocationTypeLocation}
            args={[t(locationType)]}
            type="title-2"
            accessibilityRole="header"
            style={theme.style('text-center')}
          />
          <Text
            textKey={texts.AddYourLocationTypeAddressToBookRidesQuickerEveryDay}
            args={[t(locationType)]}
            type="body-2"
            tone="muted"
            style={theme.style('mb-4 text-center')}
          />
          <Button testID="shortcut-location-add-button" textKey={texts.Add} onPress={onAdd} />
          <Button
            testID="shortcut-location-cancel-button"
            type="clear"
            textKey={texts.AddPlaceLater}
            onPress={() => sheet.current?.dismiss()}
          />
        </View>
      )}
    </PopUpModal>
  );
}
