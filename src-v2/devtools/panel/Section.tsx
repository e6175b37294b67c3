import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';

export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={tailwind.style('gap-2 mb-6')}>
    <Text style={tailwind.style('text-xs font-bold text-neutral700')}>{title}</Text>
    {children}
  </View>
);
