import type { ReactNode } from 'react';
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';

/** One specimen with its name below. */
export const Labelled = ({ name, children }: { name: string; children: ReactNode }) => (
  <View style={tailwind.style('items-center gap-1')}>
    {children}
    <Text
      textWithoutTranslation={name}
      type="micro"
      numberOfLines={2}
      tone="muted"
      style={tailwind.style('max-w-24 text-center')}
    />
  </View>
);
