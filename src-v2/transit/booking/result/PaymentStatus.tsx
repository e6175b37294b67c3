/*
 * Fills the screen with the state of an order: icon, title, detail and amount, in the colours of
 * the `look` it is given. It keeps no state and decides nothing about the order. PaymentStatusFlow
 * picks the look by status and passes either `onClose`, a panel as children, or neither while a
 * success is about to lead on by itself.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import Animated, { FadeInDown, ZoomIn } from 'react-native-reanimated';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { StatusLook } from './fulfilments';
import { amountLine, type Product } from './product';
import { resultTexts as texts } from './result-texts';

interface PaymentStatusProps extends Product {
  /**
   * Its background colours both the screen and the icon, so that the icon looks cut out of its
   * disc. `isUrgent` lets a screen reader interrupt what it is saying.
   */
  look: StatusLook;
  /**
   * Without it there is no Close button, and nothing here adds the bottom inset: a panel passed as
   * children has to keep clear of the screen's edge itself.
   */
  onClose?(): void;
  /** A panel at the bottom. */
  children?: ReactNode;
}

/** How an order ended, across the whole screen. */
export function PaymentStatus({ look, onClose, children, ...product }: PaymentStatusProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { top, bottom } = useSafeAreaInsets();
  // Translated up front because both are used twice: as visible texts, and joined into the one
  // label that is spoken for the whole group, since `accessible` makes a single element of it.
  const [title, detail] = [t(look.titleKey), t(look.detailKey, [product.name])];
  const centred = theme.style('text-center');
  return (
    <View
      testID={`payment-status-${look.titleKey}`}
      style={{ flex: 1, paddingTop: top, backgroundColor: look.background }}
    >
      <View
        accessible
        accessibilityRole="alert"
        aria-live={look.isUrgent ? 'assertive' : 'polite'}
        accessibilityLabel={t(texts.PaymentStatusSpoken, [title, detail])}
        style={theme.style('flex-1 items-center justify-center gap-6 px-8')}
      >
        <Animated.View entering={ZoomIn} style={theme.style('p-4 rounded-full bg-white/15')}>
          <View style={theme.style('w-20 h-20 items-center justify-center rounded-full bg-surface')}>
            <LineIcon name={look.icon} size={44} color={look.background} />
          </View>
        </Animated.View>
        <Animated.View entering={FadeInDown} style={theme.style('gap-2')}>
          <Text textWithoutTranslation={title} type="title" tone="onInverse" style={centred} />
          <Text textWithoutTranslation={detail} type="body-2" tone="onInverse" style={centred} />
          <Text
            textWithoutTranslation={amountLine(product)}
            type="callout-1"
            tone="onInverse"
            style={centred}
          />
        </Animated.View>
      </View>
      {children}
      {onClose && (
        <View style={{ paddingHorizontal: 16, paddingBottom: bottom }}>
          <Button
            textKey="Close"
            bgColor={theme.surface}
            textColor={theme.text}
            testID="payment-status-close"
            onPress={onClose}
          />
        </View>
      )}
    </View>
  );
}
