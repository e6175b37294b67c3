/*
 * Draws the entries of the line icon set and of the spare drawing modules in labelled tiles. Both
 * groups are read from the keys of what they import, so an icon added there turns up here without
 * a change to this page. Three pieces that take props or want a darker ground are written out by
 * hand after the loop.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { CrossIcon } from '@/design/icons/CrossIcon';
import { RNIcon } from '@/design/icons/Icon';
import { LineIcon } from '@/design/icons/LineIcon';
import { type LineIconName, lineIcons } from '@/design/icons/line-icons';
import { WalkIcon } from '@/design/icons/WalkIcon';
import * as arrows from '@/design/spare/arrow-icons';
import { CloseCross, CloseCrossIcon, CrossButton, LightCloseCrossIcon } from '@/design/spare/cross-icons';
import * as people from '@/design/spare/people-icons';
import * as signs from '@/design/spare/sign-icons';
import * as transit from '@/design/spare/transit-icons';
import { tailwind } from '@/design/styling/utility-classes';
import { Labelled } from '../Labelled';
import { Specimens } from '../Specimens';

/** Lets drawings of any colour stand out. */
const grounds = { none: '', grey: 'bg-neutral500', dark: 'bg-neutral900' };

interface IconSpecimenProps {
  name: string;
  /**
   * A key of `grounds`; left out, it becomes 'none', which adds no class.
   */
  ground?: keyof typeof grounds;
  children: ReactNode;
}

const IconSpecimen = ({ name, ground = 'none', children }: IconSpecimenProps) => (
  <View style={tailwind.style('w-[76px] self-start')}>
    <Labelled name={name}>
      <View style={tailwind.style('h-14 w-14 items-center justify-center rounded-xl', grounds[ground])}>
        {children}
      </View>
    </Labelled>
  </View>
);

/**
 * Each entry is rendered without props, so an export of the four modules that can't be drawn bare
 * would break the page. Where a name occurs twice the later entry wins, as later spreads and keys
 * overwrite earlier ones.
 */
const drawings = {
  ...arrows,
  ...people,
  ...signs,
  ...transit,
  CloseCross,
  CloseCrossIcon,
  CrossIcon,
  WalkIcon,
};

/**
 * `Object.keys` is typed as plain strings, so the cast brings back the names that `LineIcon`
 * accepts.
 */
export const Icons = () => (
  <>
    <Specimens title="Line icons" inRows>
      {(Object.keys(lineIcons) as LineIconName[]).map(name => (
        <IconSpecimen key={name} name={name}>
          <LineIcon name={name} />
        </IconSpecimen>
      ))}
    </Specimens>
    <Specimens title="Drawings" inRows>
      {Object.entries(drawings).map(([name, Icon]) => (
        <IconSpecimen key={name} name={name} ground="grey">
          <Icon />
        </IconSpecimen>
      ))}
      <IconSpecimen name="CrossButton" ground="grey">
        <CrossButton onClick={() => undefined} />
      </IconSpecimen>
      <IconSpecimen name="LightCloseCrossIcon" ground="dark">
        <LightCloseCrossIcon />
      </IconSpecimen>
      <IconSpecimen name="RNIcon" ground="grey">
        <RNIcon icon={<CrossIcon />} size={32} accessibilityLabel="Cross" />
      </IconSpecimen>
    </Specimens>
  </>
);
