import type { ReactNode } from 'react';
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';

interface SpecimensProps {
  title: string;
  /** Side by side instead of below one another. */
  inRows?: boolean;
  children: ReactNode;
}

/** One control in several states. */
export const Specimens = ({ title, inRows = false, children }: SpecimensProps) => (
  <View testID="specimens" style={tailwind.style('gap-3')}>
    <Text textWithoutTranslation={title} type="sub-body-700" tone="muted" />
    <View style={tailwind.style(inRows ? 'flex-row flex-wrap items-center gap-3' : 'gap-3')}>{children}</View>
  </View>
);
