import type { ReactNode } from 'react';
import { View } from 'react-native';
import * as arrows from '@/design/icons/arrow-icons';
import {
  CloseCross,
  CloseCrossIcon,
  CrossButton,
  CrossIcon,
  LightCloseCrossIcon,
} from '@/design/icons/cross-icons';
import { LineIcon } from '@/design/icons/LineIcon';
import { type LineIconName, lineIcons } from '@/design/icons/line-icons';
import * as people from '@/design/icons/people-icons';
import * as signs from '@/design/icons/sign-icons';
import * as transit from '@/design/icons/transit-icons';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { Specimens } from '../Specimens';

interface LabelledProps {
  name: string;
  /** Lets white drawings stand out. */
  onGrey?: boolean;
  children: ReactNode;
}

const Labelled = ({ name, onGrey = false, children }: LabelledProps) => (
  <View style={tailwind.style('w-[76px] items-center gap-1')}>
    <View
      style={tailwind.style(
        'h-14 w-14 p-1.5 items-center justify-center rounded-xl',
        onGrey && 'bg-neutral500',
      )}
    >
      {children}
    </View>
    <Text
      textWithoutTranslation={name}
      type="micro"
      numberOfLines={1}
      style={tailwind.style('text-neutral600')}
    />
  </View>
);

const drawings = { ...arrows, ...people, ...signs, ...transit, CloseCross, CloseCrossIcon, CrossIcon };

export const Icons = () => (
  <>
    <Specimens title="Line icons" inRows>
      {(Object.keys(lineIcons) as LineIconName[]).map(name => (
        <Labelled key={name} name={name}>
          <LineIcon name={name} />
        </Labelled>
      ))}
    </Specimens>
    <Specimens title="Drawings" inRows>
      {Object.entries(drawings).map(([name, Icon]) => (
        <Labelled key={name} name={name} onGrey>
          <Icon />
        </Labelled>
      ))}
      <Labelled name="CrossButton" onGrey>
        <CrossButton onClick={() => undefined} />
      </Labelled>
      <View style={tailwind.style('bg-neutral900 rounded-xl p-3')}>
        <LightCloseCrossIcon />
      </View>
    </Specimens>
  </>
);
