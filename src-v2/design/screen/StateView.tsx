import type { ReactNode } from 'react';
import { useWindowDimensions, View } from 'react-native';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { Button } from '../button/Button';
import { LineIcon } from '../icons/LineIcon';
import type { LineIconName } from '../icons/line-icons';
import { SMALL_PHONE_HEIGHT } from '../layout/screen-metrics';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';

interface Action {
  textKey: AnyTextKey;
  onPress: () => void;
  isLoading?: boolean;
  testID?: string;
}

export interface StateViewProps {
  icon?: LineIconName;
  /** A drawing in place of the icon. */
  picture?: ReactNode;
  titleKey: AnyTextKey;
  descriptionKey?: AnyTextKey;
  /** For the title and the description alike. */
  args?: readonly TranslationArg[];
  /** The way on from here. */
  action?: Action;
  /** Another way, shown more quietly. */
  otherAction?: Action;
  isFailure?: boolean;
  /** Screen readers say each change, unless it is "off". */
  'aria-live'?: 'polite' | 'off';
  testID?: string;
}

/** Stands in the middle of the room where content would be, and says why there is none. */
export function StateView({
  icon,
  picture,
  titleKey,
  descriptionKey,
  args,
  action,
  otherAction,
  isFailure = false,
  'aria-live': live = 'polite',
  testID = 'state',
}: StateViewProps) {
  const theme = useTheme();
  // On a small phone the icon is small, and gives way to a second button.
  const isSmallPhone = useWindowDimensions().height < SMALL_PHONE_HEIGHT;
  const hasRoomForIcon = !isSmallPhone || !otherAction;
  return (
    <View testID={testID} aria-live={live} style={theme.style('grow items-center justify-center p-6')}>
      {picture}
      {icon && hasRoomForIcon && (
        <View
          style={theme.style(
            'rounded-full items-center justify-center',
            isSmallPhone ? 'w-14 h-14' : 'w-20 h-20',
            isFailure ? 'bg-dangerSoft' : 'bg-accent',
          )}
        >
          <LineIcon
            name={icon}
            size={isSmallPhone ? 24 : 34}
            strokeWidth={1.75}
            color={isFailure ? theme.danger : theme.onAccent}
          />
        </View>
      )}
      <Text
        textKey={titleKey}
        args={args}
        type="title-3"
        accessibilityRole="header"
        style={theme.style(isSmallPhone ? 'mt-3' : 'mt-5', 'text-center')}
      />
      {descriptionKey && (
        <Text
          textKey={descriptionKey}
          args={args}
          type="body-2"
          tone="muted"
          style={theme.style('mt-2 max-w-80 text-center')}
        />
      )}
      {action && (
        <View style={theme.style('mt-6 min-w-56 gap-1')}>
          <Button {...action} testID={action.testID ?? `${testID}-action`} />
          {otherAction && (
            <Button type="clear" {...otherAction} testID={otherAction.testID ?? `${testID}-other`} />
          )}
        </View>
      )}
    </View>
  );
}
