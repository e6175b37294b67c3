/*
 * Turns a fact's label into a button and, while isOpen holds, draws the explanation in a bubble
 * above it. It keeps no state: a press hands factKey to onToggle, and the owner answers with a new
 * isOpen. The bubble is positioned absolutely, so opening it moves nothing in the row.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';

interface TicketFactInfoProps {
  labelKey: DefinedTextKey;
  infoKey: DefinedTextKey;
  /**
   * Goes back to onToggle unchanged and ends the test id, so it has to be unique among the facts
   * on the screen.
   */
  factKey: string;
  isOpen: boolean;
  /** The bubble reaches to the left, for the last fact of a row. */
  isAtEnd: boolean;
  onToggle(factKey: string): void;
  /** The fact's label. */
  children: ReactNode;
}

/** A label that explains itself in a bubble above it. */
export function TicketFactInfo({
  labelKey,
  infoKey,
  factKey,
  isOpen,
  isAtEnd,
  onToggle,
  children,
}: TicketFactInfoProps) {
  const theme = useTheme();
  const t = useTranslate();
  const id = `ticket-fact-info-${factKey}`;
  return (
    <View style={theme.style('self-start')}>
      <Pressable
        testID={id}
        eventName={id}
        accessibilityRole="button"
        accessibilityLabel={`${t(labelKey)}. ${t(infoKey)}`}
        aria-expanded={isOpen}
        hitSlop={10}
        onPress={() => onToggle(factKey)}
        style={theme.style('flex-row items-center gap-1')}
      >
        {children}
        <LineIcon name="info" size={12} color={theme.muted} />
      </Pressable>
      {isOpen && (
        <View pointerEvents="none" style={[styles.bubble, isAtEnd ? { end: 0 } : { start: 0 }]}>
          <Text textKey={infoKey} type="body-6" tone="onInverse" />
        </View>
      )}
    </View>
  );
}

/**
 * The offset of 20 counts from the wrapper's lower edge, which clears a label line of 16 by 4, and
 * a longer text grows upwards.
 */
const styles = StyleSheet.create({
  bubble: {
    position: 'absolute',
    bottom: 20,
    width: 186,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 10,
    backgroundColor: '#262527',
    elevation: 6,
    zIndex: 6,
  },
});
