/*
 * Draws the two forms of the hint that a maps link can be pasted: a drawer that slides and can be
 * closed, and a plain line that stays. Both show the same text; the drawer takes its sizes and
 * colours from its hook, and its caller decides when it is open.
 */
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { mapsLinkTexts } from '../maps-link-texts';
import { CARD_MARGIN, TUCK, useMapsLinkHintDrawer } from './use-maps-link-hint-drawer';

const HINT = mapsLinkTexts.HaveaGoogleMapslinkPasteitinthesearchfield;
const CARD_INSET = 20;
/**
 * The negative margin pulls the drawer 16 up behind the card. At the sides it is 20 + 10 = 30 in.
 */
const behindCard = { marginTop: -TUCK, marginHorizontal: CARD_INSET + CARD_MARGIN };

/**
 * Slides out from under the search's inputs for a few seconds. It has its room from the
 * start, so that no place below moves.
 */
export function MapsLinkHintDrawer({ isOpen, onDismiss }: { isOpen: boolean; onDismiss(): void }) {
  const t = useTranslate();
  const theme = useTheme();
  // With a row of 36 the slot opens to 52. Its upper 16 lie in the tuck, so its lower edge meets
  // the end of the outer view. The row hangs from the slot's bottom and is measured at its full
  // height even while the closed slot clips it.
  const { slotStyle, rowHeight, onRowLayout, panelColor, glintColor } = useMapsLinkHintDrawer({ isOpen });
  return (
    <View style={{ height: rowHeight }}>
      <Animated.View
        aria-hidden={!isOpen}
        style={[
          theme.style('overflow-hidden rounded-b-2xl'),
          behindCard,
          { backgroundColor: panelColor },
          slotStyle,
        ]}
      >
        <View
          testID="search-maps-link-drawer"
          onLayout={onRowLayout}
          style={theme.style('absolute bottom-0 left-0 right-0 flex-row items-center gap-2 ps-3')}
        >
          <LineIcon name="link" size={16} color={glintColor} />
          <Text textKey={HINT} type="body-7" tone="info" style={theme.style('flex-1 py-2')} />
          <Pressable
            testID="search-maps-link-dismiss"
            eventName="search-maps-link-dismiss"
            accessibilityRole="button"
            accessibilityLabel={t('Close')}
            disabled={!isOpen}
            onPress={onDismiss}
            style={theme.style('w-10 h-10 items-center justify-center')}
          >
            <LineIcon name="close" size={16} color={glintColor} />
          </Pressable>
        </View>
      </Animated.View>
    </View>
  );
}

export function MapsLinkTip() {
  const theme = useTheme();
  return (
    <View testID="search-maps-link-tip" style={theme.style('flex-row items-center gap-2 px-6 pt-2')}>
      <LineIcon name="link" size={14} strokeWidth={2.3} color={theme.muted} />
      <Text textKey={HINT} type="body-6" tone="muted" style={theme.style('flex-1')} />
    </View>
  );
}
