/*
 * Draws a dark, rounded card with the driver's name and a round call button. While loading, a
 * shimmer takes the place of the name; the button is drawn either way and hands its press straight
 * to onCall.
 */
import { StyleSheet, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Shimmer } from '@/design/loading/Shimmer';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import { shuttleTicketTexts as texts } from '../../tickets/shuttle-ticket-texts';
import { DRIVER_CARD_HEIGHT } from '../ticket/ticket-layout';

interface DriverCallCardProps {
  /**
   * Empty when no name is known. The card then shows ShuttleDriverUnnamed without the second line,
   * and the button's label is built with the ShuttleDriver text instead of a name.
   */
  name: string;
  isLoading: boolean;
  onCall?(): void;
}

export function DriverCallCard({ name, isLoading, onCall }: DriverCallCardProps) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <View testID="shuttle-driver" style={[styles.card, floatingShadow]}>
      <View style={styles.avatar}>
        <LineIcon name="user" size={20} color="#FFFFFF" />
      </View>
      <View style={theme.style('flex-1')}>
        {isLoading ? (
          <Shimmer width={120} height={14} />
        ) : (
          <>
            <Text
              textKey={name ? undefined : texts.ShuttleDriverUnnamed}
              textWithoutTranslation={name}
              type="callout-1"
              tone="onInverse"
              numberOfLines={1}
              ellipsizeMode="tail"
            />
            {!!name && <Text textKey={texts.ShuttleDriver} type="body-6" style={{ color: '#B4B8C0' }} />}
          </>
        )}
      </View>
      <ScalePressable
        testID="shuttle-ticket-call-driver"
        accessibilityLabel={t(texts.CallDriverNamed, [name || t(texts.ShuttleDriver)])}
        hitSlop={6}
        onPress={onCall}
        style={styles.call}
      >
        <LineIcon name="phone" size={20} color="#1C1B1D" />
      </ScalePressable>
    </View>
  );
}

/**
 * The card's radius is half its height, so its ends stay round when DRIVER_CARD_HEIGHT changes.
 * The circles are 41 wide, and their radius of 21 is just over the half, 20.5. Whoever resizes
 * them has to change width, height and radius together.
 */
const styles = StyleSheet.create({
  card: {
    height: DRIVER_CARD_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 10,
    borderRadius: DRIVER_CARD_HEIGHT / 2,
    backgroundColor: '#1C1B1D',
  },
  avatar: {
    width: 41,
    height: 41,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 21,
    backgroundColor: '#3A393C',
  },
  call: {
    width: 41,
    height: 41,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 21,
    backgroundColor: '#FFFFFF',
  },
});
