import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { LineIcon } from '../icons/LineIcon';
import { hapticEffect } from '../press/haptics';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { Switch } from './Switch';

interface PreferenceItemProps {
  icon?: ReactNode;
  label: AnyTextKey;
  /** Ready to show. */
  subtitle?: string;
  value: boolean;
  onToggle: () => void;
  /** Makes the icon and the texts a button of their own. */
  onCardPress?: () => void;
  /** The switch's test id, and the name of its click event unless `eventName` is given. */
  testID: string;
  eventName?: string;
  disabled?: boolean;
  /** The change is on its way to the backend. */
  isSaving?: boolean;
  /** A card of its own, for a list that fills a screen. */
  fullScreenMode?: boolean;
  showChevron?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** One preference with its switch. The owner holds the value. */
export function PreferenceItem({
  icon,
  label,
  subtitle,
  value,
  onToggle,
  onCardPress,
  testID,
  eventName = testID,
  disabled = false,
  isSaving = false,
  fullScreenMode = false,
  showChevron = false,
  style,
}: PreferenceItemProps) {
  const theme = useTheme();
  const t = useTranslate();
  const toggle = () => {
    hapticEffect('selection');
    onToggle();
  };
  const textPart = theme.style('flex-1 flex-row items-center gap-3 min-h-11');
  const texts = (
    <>
      {icon}
      <View style={theme.style('flex-1')}>
        <View style={theme.style('flex-row items-center gap-0.5')}>
          <Text
            textKey={label}
            type="subhead-3"
            tone={disabled ? 'muted' : 'text'}
            style={theme.style('shrink')}
          />
          {showChevron && <LineIcon name="chevron-right" size={16} color={theme.faint} />}
        </View>
        {!!subtitle && <Text textWithoutTranslation={subtitle} type="body-4" tone="muted" />}
      </View>
    </>
  );
  return (
    <View
      style={[
        theme.style('flex-row items-center gap-3 py-3', fullScreenMode && 'p-4 bg-surface rounded-3xl'),
        style,
      ]}
    >
      {onCardPress ? (
        <Pressable
          testID={`${testID}-card`}
          eventName="card"
          eventProps={{ testID }}
          accessibilityRole="button"
          onPress={onCardPress}
          style={textPart}
        >
          {texts}
        </Pressable>
      ) : (
        <View style={textPart}>{texts}</View>
      )}
      <Pressable
        testID={testID}
        eventName={eventName}
        accessibilityRole="switch"
        accessibilityLabel={t(label)}
        aria-checked={value}
        aria-busy={isSaving}
        disabled={disabled}
        hitSlop={10}
        onPress={toggle}
        style={theme.style('rounded-full', disabled && 'opacity-40')}
      >
        <Switch isOn={value} isBusy={isSaving} />
      </Pressable>
    </View>
  );
}
