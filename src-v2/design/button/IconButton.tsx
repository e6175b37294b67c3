import type { ComponentProps } from 'react';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { LineIcon } from '../icons/LineIcon';
import { RoundButton } from './RoundButton';

interface IconButtonProps {
  icon: ComponentProps<typeof LineIcon>['name'];
  labelKey: AnyTextKey;
  /** Its test id, and the name under which its press is logged. */
  id: string;
  size?: number;
  disabled?: boolean;
  onPress(): void;
}

/** A round button with one of the app's line icons. */
export function IconButton({ icon, labelKey, id, size = 40, ...rest }: IconButtonProps) {
  const t = useTranslate();
  return (
    <RoundButton testID={id} accessibilityLabel={t(labelKey)} size={size} hitSlop={4} {...rest}>
      <LineIcon name={icon} size={size / 2} />
    </RoundButton>
  );
}
