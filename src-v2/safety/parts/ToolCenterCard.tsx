import type { ComponentProps } from 'react';
import { LineIcon } from '@/design/icons/LineIcon';
import { hapticEffect } from '@/design/press/haptics';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';

export type ToolIcon = ComponentProps<typeof LineIcon>['name'];

interface ToolCenterCardProps {
  id: string;
  labelTextKey: AnyTextKey;
  labelArgs?: readonly string[];
  imgSrc: ToolIcon;
  activeImgSrc?: ToolIcon;
  imgFill?: string;
  /**
   * The tool is running. The card keeps no state of its own, so that it can't say otherwise than the tool.
   */
  isActive?: boolean;
  onPress(): void;
}

/** A large button for one tool. It takes an equal share of its row. */
export function ToolCenterCard({
  id,
  labelTextKey,
  labelArgs,
  imgSrc,
  activeImgSrc = imgSrc,
  imgFill,
  isActive,
  onPress,
}: ToolCenterCardProps) {
  const theme = useTheme();
  return (
    <Pressable
      testID={id}
      eventName="a2d6e375-219b-49a4-a40e-1981bfa578a0"
      eventProps={{ id }}
      accessibilityRole="button"
      onPress={() => {
        hapticEffect('selection');
        onPress();
      }}
      style={theme.style(
        'flex-1 items-center justify-center gap-2 min-h-22 px-2 py-3 rounded-2xl border',
        isActive ? 'bg-inverse border-inverse' : 'bg-surface border-line',
      )}
    >
      <LineIcon
        name={isActive ? activeImgSrc : imgSrc}
        size={26}
        color={isActive ? theme.onInverse : imgFill}
      />
      <Text
        textKey={labelTextKey}
        args={labelArgs}
        type="body-1"
        tone={isActive ? 'onInverse' : 'text'}
        numberOfLines={3}
        style={theme.style('text-center')}
      />
    </Pressable>
  );
}
