/*
 * Draws a picture with an optional title and a button-like label beside or over it. The banner
 * type picks two class strings from a table, one for the box and one for the block of texts. The
 * whole is a single pressable, so the inner label has no handler of its own and a press on it
 * reaches onClick too. If the picture can't be shown, a drawn default takes its place and says
 * what a press does.
 */
import type { ReactNode } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { PictureOrFallback } from '@/design/pictures/PictureOrFallback';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { bannerTexts } from './banner-texts';
import { DefaultBannerPicture } from './DefaultBannerPicture';

/**
 * The numbers are the keys of the layouts table. Its Record type makes a new number without a
 * layout a type error.
 */
export const BannerType = { LeftAligned: 0, CenterAligned: 1, RightAligned: 2, ImageBanner: 3 } as const;
export type BannerType = (typeof BannerType)[keyof typeof BannerType];

interface BannerProps {
  imageSource: string;
  bannerId?: string;
  /** What a press does, for riders who can't see the picture. */
  meaning?: AnyTextKey;
  /** What the picture is about, for the same riders. Comes translated. */
  subject?: string;
  bannerType: BannerType;
  /** Comes translated. */
  title?: string;
  /**
   * Shown as it comes, without translation. If it is empty or missing, the button-like part is
   * left out, and buttonPrefix with it.
   */
  buttonText?: string;
  buttonPrefix?: ReactNode;
  onClick(): void;
  /**
   * Applied after the default height of 230, so a height given here wins.
   */
  containerStyle?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ViewStyle>;
}

/**
 * The picture is the first child, so a row puts it before the texts and a reversed row puts it
 * after them. Centered texts are absolute: they lie over the picture and take no room from it.
 */
const layouts: Record<BannerType, { box: string; texts: string }> = {
  [BannerType.LeftAligned]: { box: 'flex-row justify-between', texts: 'items-start justify-center' },
  [BannerType.CenterAligned]: {
    box: 'items-center',
    texts: 'absolute self-center items-center justify-center top-[54px] bottom-8 max-w-[180px]',
  },
  [BannerType.RightAligned]: { box: 'flex-row-reverse justify-between', texts: 'items-end justify-center' },
  [BannerType.ImageBanner]: { box: 'flex-row-reverse', texts: 'items-start justify-center' },
};

/** A picture with a message. All of it is one button, also what looks like a button in it. */
export function Banner({
  imageSource,
  bannerId,
  meaning = bannerTexts.SeeMore,
  subject,
  bannerType,
  title,
  buttonText,
  buttonPrefix,
  onClick,
  containerStyle,
  imageStyle,
}: BannerProps) {
  const t = useTranslate();
  const theme = useTheme();
  // A number outside the table, which types can't rule out at run time, gets the layout of a plain
  // picture banner.
  const layout = layouts[bannerType] ?? layouts[BannerType.ImageBanner];
  const titleStyle: TextStyle = { textAlign: 'center' };
  return (
    <Pressable
      testID="home_banner"
      eventName="home_banner"
      eventProps={{ bannerImageUrl: imageSource, ...(bannerId && { bannerId }) }}
      accessibilityRole="button"
      accessibilityLabel={title ?? subject ?? t(meaning)}
      onPress={onClick}
      style={[
        theme.style('mx-4 rounded-2xl overflow-hidden bg-fill', layout.box),
        { height: 230 },
        containerStyle,
      ]}
    >
      <PictureOrFallback
        url={imageSource}
        resizeMode="cover"
        style={[theme.style('flex-1 self-stretch'), imageStyle]}
      >
        <DefaultBannerPicture textKey={meaning} />
      </PictureOrFallback>
      {(title || buttonText) && (
        <View style={theme.style('gap-3 p-4', layout.texts)}>
          {!!title && <Text textWithoutTranslation={title} type="subhead-700" style={titleStyle} />}
          {!!buttonText && (
            <View
              testID="home_banner_action"
              style={theme.style('flex-row items-center gap-2 h-10 px-4 rounded-full bg-primary')}
            >
              {buttonPrefix}
              <Text textWithoutTranslation={buttonText} type="callout-2" tone="onPrimary" />
            </View>
          )}
        </View>
      )}
    </Pressable>
  );
}
