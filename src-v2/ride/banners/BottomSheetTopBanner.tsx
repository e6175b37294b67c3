/*
 * Draws the strip at the top of a bottom sheet and, below it, the sheet's own rounded upper edge.
 * `bannerTable` turns the banner type into text, ground colour, tone and icon. Optional props
 * decide the rest: with `onBannerPress` the strip becomes a button, and with `onInfoPress` an info
 * icon is laid over its end. `Badges` joins in for the one type that stands for several
 * preferences.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { Pressable } from '@/design/press/pressables';
import { FerroxSheetHandle } from '@/design/sheet/SheetHandleBar';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import type { RidePreferences } from '../preferences/preference-rules';
import { bannerTable } from './banner-table';
import { bannerTexts } from './banner-texts';
import { BANNER_HEIGHT, type BottomSheetTopBannerType } from './banner-type';
import { PetPaws } from './PetPaws';

interface BottomSheetTopBannerProps {
  bannerType: BottomSheetTopBannerType;
  /** For the badges of several preferences at once. */
  preferences?: RidePreferences;
  /** Shows a handle, for a sheet that can be pulled up. */
  showHandle?: boolean;
  /**
   * Without this the strip is a plain view, and `pressHintKey` has no effect.
   */
  onBannerPress?(): void;
  /** What a press does, for screen readers. */
  pressHintKey?: AnyTextKey;
  /** Called when the info icon is pressed. Without this the banner has no such icon. */
  onInfoPress?(): void;
}

/**
 * The icons keep a fixed order. The user icon has its condition turned round: it shows when
 * `isAutoAssign` is false or missing.
 */
function Badges({ isBusiness, isPetRide, isAutoAssign, isTransitEnabled }: RidePreferences) {
  const theme = useTheme();
  // A preference that adds no badge is filtered out before drawing. The four names differ, so each
  // can serve as a React key.
  const badges: (LineIconName | false)[] = [
    isBusiness && 'briefcase',
    isPetRide && 'paw',
    !isAutoAssign && 'user',
    isTransitEnabled && 'train',
  ];
  // Each badge is 24 wide and its negative margin pulls the next one 4 over it, so three of them
  // span 24 + 20 + 20 = 64. The padding at the end makes up for the last badge's margin.
  return (
    <View style={theme.style('flex-row pe-1')}>
      {badges
        .filter(icon => icon !== false)
        .map(icon => (
          <View
            key={icon}
            style={[
              theme.style('w-6 h-6 rounded-full bg-fill border border-[#454C55] items-center justify-center'),
              { marginEnd: -4 },
            ]}
          >
            <LineIcon name={icon} size={14} />
          </View>
        ))}
    </View>
  );
}

/** A sheet's handle with a strip on top that tells which mode or assistance is on. */
export function BottomSheetTopBanner(props: BottomSheetTopBannerProps) {
  const { bannerType, preferences, showHandle = false, onBannerPress, pressHintKey, onInfoPress } = props;
  const t = useTranslate();
  const theme = useTheme();
  const { text, ground, isDark, icon } = bannerTable[bannerType];
  // Used both as the tone of `Text` and as the key of the icons' colour in the theme, so the two
  // match.
  const tone = isDark ? 'onInverse' : 'text';
  // With an info icon both sides get the same wider padding, so the text stays centred and clear
  // of the icon. The info button has the same fixed height, which keeps its icon level with the
  // text.
  const row = [
    theme.style('flex-row items-center justify-center gap-2', onInfoPress ? 'px-11' : 'px-4'),
    { height: BANNER_HEIGHT },
  ];
  // Built once for both wrappers below. The badges need `preferences` as well as the type; without
  // them the banner still shows its text. The paw icon is swapped for a drawing of its own.
  const content = (
    <>
      {bannerType === 'MultipleSelections' && preferences && <Badges {...preferences} />}
      {icon === 'paw' ? <PetPaws /> : icon && <LineIcon name={icon} size={18} color={theme[tone]} />}
      <Text
        textWithoutTranslation={text(t)}
        type="body-5"
        tone={tone}
        numberOfLines={1}
        style={theme.style('shrink')}
      />
    </>
  );
  // The info button is a sibling of the strip, not a child, so a press on it doesn't also call
  // `onBannerPress`. At the bottom, the sheet's edge keeps a small fixed height when it has no
  // handle to fill it, and it overlaps what follows by a pixel so that no gap shows between them.
  return (
    <View testID={`banner_${bannerType}`} style={[theme.style('rounded-t-3xl'), { backgroundColor: ground }]}>
      {onBannerPress ? (
        <Pressable
          testID="top_banner"
          eventName="top_banner"
          accessibilityRole="button"
          accessibilityHint={pressHintKey && t(pressHintKey)}
          onPress={onBannerPress}
          style={row}
        >
          {content}
        </Pressable>
      ) : (
        <View style={row}>{content}</View>
      )}
      {onInfoPress && (
        <Pressable
          testID="top_banner_info"
          eventName="top_banner_info"
          accessibilityRole="button"
          accessibilityLabel={t(bannerTexts.AboutRidePreferences)}
          onPress={onInfoPress}
          style={[
            theme.style('absolute w-11 items-center justify-center'),
            { end: 4, height: BANNER_HEIGHT },
          ]}
        >
          <LineIcon name="info" size={18} color={theme[tone]} />
        </Pressable>
      )}
      <View style={theme.style('-mb-px rounded-t-3xl bg-surface', !showHandle && 'h-3')}>
        {showHandle && <FerroxSheetHandle />}
      </View>
    </View>
  );
}
