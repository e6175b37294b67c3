import { useTheme } from '../theme/theme';
import { Button, type ButtonProps } from './Button';

/** The answer that ends or removes something, in the question that asks for it. Beside it stands a quiet way back. */
export function DangerButton(props: Omit<ButtonProps, 'type' | 'bgColor' | 'textColor'>) {
  const theme = useTheme();
  return <Button bgColor={theme.danger} textColor={theme.onInverse} {...props} />;
}
