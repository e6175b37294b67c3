import { Fragment } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { tailwind } from '@/design/styling/utility-classes';
import { ModeIcon } from './ModeIcon';
import type { TransitType } from './modes';

interface ModeChainProps {
  types: readonly TransitType[];
  size: number;
  color: string;
}

/** The modes of a journey in a row, with a plus between them. */
export const ModeChain = ({ types, size, color }: ModeChainProps) => (
  <View style={tailwind.style('flex-row items-center gap-0.5')}>
    {types.map((type, position) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a mode may come twice, and only its position tells them apart
      <Fragment key={`${type}-${position}`}>
        {position > 0 && <LineIcon name="plus" size={size / 2} strokeWidth={3} color={color} />}
        <ModeIcon type={type} size={size} color={color} />
      </Fragment>
    ))}
  </View>
);
