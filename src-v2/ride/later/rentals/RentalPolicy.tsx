/*
 * Explains the terms of a rental in a sheet that opens and closes through a ref from the shared
 * context. The sheet is mounted along with the screen and waits there until `CustomiseRental`
 * presents it. Its texts are fixed keys, while its picture depends on the app's config: either a
 * drawing made here from theme colours or an image named by the config.
 */
import { View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { Image } from '@/design/pictures/Image';
import { DrawnImage } from '@/design/pictures/PictureFrame';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { rentalTexts as texts } from './rental-texts';

/** A cab that comes back to where it began. */
function PolicyPicture() {
  const theme = useTheme();
  // The drawing lies absolutely behind the taxi, which follows it and so stands on top. Both ends
  // of the dashed route share their coordinates with the two dots, (70, 104) and (290, 104), so
  // they have to be moved together. The taxi is hidden from screen readers, since the view around
  // the picture in `RentalPolicy` carries the label.
  return (
    <View style={theme.style('h-36 rounded-2xl overflow-hidden items-center justify-center bg-accentSoft')}>
      <Svg width="100%" height="100%" viewBox="0 0 360 144" style={{ position: 'absolute' }}>
        <Rect x={0} y={112} width={360} height={32} fill={theme.fill} />
        <Path
          d="M70 104C70 34 290 34 290 104"
          stroke={theme.text}
          strokeWidth={3}
          strokeDasharray="2 9"
          strokeLinecap="round"
          fill="none"
        />
        <Circle cx={70} cy={104} r={8} fill={theme.success} />
        <Circle cx={290} cy={104} r={8} fill={theme.danger} />
      </Svg>
      <DrawnImage name="taxi" accessible={false} style={{ width: 128, height: 76, marginTop: 40 }} />
    </View>
  );
}

/**
 * The key's type is limited to the values of the rental texts, so a key from elsewhere doesn't
 * compile.
 */
const Bullet = ({ textKey }: { textKey: (typeof texts)[keyof typeof texts] }) => {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row gap-3')}>
      <View style={theme.style('w-1.5 h-1.5 mt-2 rounded-full bg-text')} />
      <Text textKey={textKey} type="body-2" style={theme.style('flex-1')} />
    </View>
  );
};

/** The edition's own picture, where it has one beside that of the app. */
const OWN_PICTURE = 'rental_policy';

/** What a rental holds, and what it doesn't. */
export function RentalPolicy() {
  const theme = useTheme();
  const t = useTranslate();
  // A value that starts with `OWN_PICTURE` selects the drawing, so `rental_policy_2` would too;
  // other values go to `Image`. It has to be a string, because `startsWith` is called on it during
  // render.
  const { rentalPolicyImageUri } = useAppSelector(selectAppConfig).assets;
  const { rentalPolicyModalRef: sheet } = useRefsContext();
  // Shared by the frame's close control and the button at the bottom, so both dismiss the sheet in
  // the same way.
  const close = () => sheet.current?.dismiss();
  return (
    <PopUpModal sheetRef={sheet} borderRadius={24} isScrollable>
      <SheetFrame
        testID="rental-policy"
        titleKey={texts.RentalPolicy}
        closeId="rental_policy_close"
        onClose={close}
      >
        <Bullet textKey={texts.RentalPolicyDesc1} />
        <Bullet textKey={texts.RentalPolicyDesc2} />
        <View accessible accessibilityRole="image" accessibilityLabel={t(texts.RentalPolicyImage)}>
          {rentalPolicyImageUri.startsWith(OWN_PICTURE) ? (
            <PolicyPicture />
          ) : (
            <Image image={rentalPolicyImageUri} style={theme.style('w-full h-36 rounded-2xl')} />
          )}
        </View>
        <Text textKey={texts.RentalPolicyDesc3} type="body-2" tone="muted" />
        <Button textKey="GotIt" testID="rental_policy_got_it" onPress={close} />
      </SheetFrame>
    </PopUpModal>
  );
}
