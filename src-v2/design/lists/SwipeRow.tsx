/*
 * Wraps a card in a swipeable whose actions lie behind its right side. A swipe or the card's last
 * button opens them, and both routes report through the swipeable's callbacks, which set the one
 * open flag. That flag decides whether the actions can be reached by Tab and screen reader, and
 * moves the focus to them. Pressing an action closes the row and then runs it.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import ReanimatedSwipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import { defineTexts } from '@/i18n/define-texts';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { LineIcon } from '../icons/LineIcon';
import type { LineIconName } from '../icons/line-icons';
import { type ClickLogging, Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';

const texts = defineTexts({ ActionsForRow: 'Actions for {0}', RowActionButton: '{0} button' });

/**
 * Used as the threshold on both sides, though only the right side has actions.
 */
const OPENS_AFTER = 40;

interface SwipeAction extends ClickLogging {
  icon: LineIconName;
  textKey: TextKey;
  /**
   * Names both a theme colour, for icon and text, and a "Soft" background class, as in
   * `bg-dangerSoft`. A new tone needs both.
   */
  tone: 'info' | 'success' | 'danger';
  /**
   * Also the action's React key, so it must be unique within the row, and its event name if none
   * is given.
   */
  testID: string;
  onPress(): void;
}

interface SwipeRowProps {
  /** What the row is about, for screen readers. */
  name: string;
  actions: readonly SwipeAction[];
  /** The button that opens the actions has this id with "-actions" behind it. */
  testID: string;
  children: ReactNode;
}

/**
 * A card whose actions show after a swipe to the left. Its last button opens them for
 * mouse, keyboard and screen reader.
 */
export function SwipeRow({ name, actions, testID, children }: SwipeRowProps) {
  const t = useTranslate();
  const theme = useTheme();
  const row = useRef<SwipeableMethods>(null);
  const firstAction = useRef<View>(null);
  // Follows the swipeable and isn't set by the button, so a swipe and a press can't leave it in
  // different states.
  const [isOpen, setIsOpen] = useState(false);
  // Moves the focus to the first action: the actions stand before the card in the page, so Tab would not
  // reach them.
  useEffect(() => {
    // Does nothing for a row without actions, as the ref is then empty.
    if (isOpen) firstAction.current?.focus?.();
  }, [isOpen]);

  // The actions can be mounted while the row is closed, so they are then hidden from screen
  // readers and taken out of the Tab order.
  const renderActions = () => (
    <View aria-hidden={!isOpen} style={theme.style('flex-row')}>
      {actions.map(({ icon, textKey, tone, onPress, ...ids }, index) => (
        <Pressable
          key={ids.testID}
          {...ids}
          eventName={ids.eventName ?? ids.testID}
          ref={index === 0 ? firstAction : undefined}
          accessibilityRole="button"
          accessibilityLabel={t(texts.RowActionButton, [t(textKey)])}
          tabIndex={isOpen ? 0 : -1}
          onPress={() => {
            // Closing comes first, while the row is sure to be mounted: `onPress` may remove it.
            row.current?.close();
            onPress();
          }}
          style={theme.style(`w-19 items-center justify-center gap-1 bg-${tone}Soft`)}
        >
          <LineIcon name={icon} size={20} color={theme[tone]} />
          <Text textKey={textKey} type="body-7" tone={tone} numberOfLines={1} />
        </Pressable>
      ))}
    </View>
  );

  // The button at the end opens the right side if the flag says closed, and closes it otherwise.
  return (
    <ReanimatedSwipeable
      ref={row}
      friction={2}
      rightThreshold={OPENS_AFTER}
      leftThreshold={OPENS_AFTER}
      overshootLeft={false}
      overshootRight={false}
      enableTrackpadTwoFingerGesture
      renderRightActions={renderActions}
      onSwipeableWillOpen={() => setIsOpen(true)}
      onSwipeableWillClose={() => setIsOpen(false)}
      containerStyle={theme.style('rounded-2xl border border-line')}
      childrenContainerStyle={theme.style('flex-row items-center bg-surface')}
    >
      <View style={theme.style('flex-1')}>{children}</View>
      <Pressable
        testID={`${testID}-actions`}
        eventName="swipe-row-actions"
        accessibilityRole="button"
        accessibilityLabel={t(texts.ActionsForRow, [name])}
        aria-expanded={isOpen}
        onPress={() => (isOpen ? row.current?.close() : row.current?.openRight())}
        style={theme.style('w-11 self-stretch items-center justify-center')}
      >
        <LineIcon name="more" size={20} color={theme.muted} strokeWidth={3} />
      </Pressable>
    </ReanimatedSwipeable>
  );
}
