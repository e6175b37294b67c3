import { Button, type ButtonProps } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { COLLAPSED_WIDTH } from '../confirm/slide-travel';

/** Shared by the button and the compact payment bar, and as high as the slide. */
export const ferroxConfirmSize = { height: COLLAPSED_WIDTH, borderRadius: 16 };

export function FerroxConfirmButton({ showArrow, ...button }: ButtonProps & { showArrow?: boolean }) {
  const { onPrimary } = useTheme();
  return (
    <Button
      testID="ferrox_confirm_button"
      numberOfLines={2}
      suffix={showArrow && <LineIcon name="arrow-right" size={20} color={onPrimary} />}
      style={ferroxConfirmSize}
      {...button}
    />
  );
}
