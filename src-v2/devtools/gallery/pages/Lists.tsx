/*
 * Lays out grouped lists, collapsible cards, a banner, dividers and avatars with sample data, so
 * that their variants can be seen side by side. The page holds no state of its own: the data is
 * written in place, and presses go to a handler that does nothing.
 */
import { View } from 'react-native';
import { WalkIcon } from '@/design/icons/WalkIcon';
import { Divider } from '@/design/lists/Divider';
import { GenericList } from '@/design/lists/GenericList';
import { UtilityBanner } from '@/design/lists/UtilityBanner';
import { Avatar } from '@/design/spare/Avatar';
import { CollapsibleCard } from '@/design/spare/CollapsibleCard';
import { LocationIconSvg } from '@/design/spare/transit-icons';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { Specimens } from '../Specimens';

/**
 * Lets the row and the banner take a press without anything on the page changing.
 */
const nothing = () => undefined;

/**
 * The rows of the list each show a case: an icon with a chevron and a press handler, a light
 * subtitle, a disabled row and a destructive one. One card asks to start open and the other
 * doesn't, so both states show at once. The vertical divider sits in a row of fixed height, which
 * gives it a length to fill. The last avatar has no `uri`, to show what is drawn without a
 * picture.
 */
export const Lists = () => (
  <>
    <Specimens title="Grouped list">
      <GenericList
        sectionTitleTextKey="Help"
        list={[
          {
            key: 'walk',
            titleTextKey: 'Edit',
            icon: <WalkIcon />,
            hasChevron: true,
            onPressListItem: nothing,
          },
          { key: 'fare', titleTextKey: 'Save', subtitle: '₹120', subtitleType: 'light' },
          { key: 'off', titleTextKey: 'Retry', isDisabled: true },
          { key: 'cancel', titleTextKey: 'Cancel', icon: <WalkIcon />, isDestructive: true },
        ]}
      />
    </Specimens>
    <Specimens title="Collapsible card">
      <CollapsibleCard title="Fare details" initiallyExpanded>
        <Text textWithoutTranslation="Base fare ₹30, then ₹15 for each kilometre." type="body" />
      </CollapsibleCard>
      <CollapsibleCard title="Waiting charges">
        <Text textWithoutTranslation="Free for three minutes, then ₹2 for each minute." type="body" />
      </CollapsibleCard>
    </Specimens>
    <Specimens title="Banner">
      <UtilityBanner
        onPress={nothing}
        titleTextKey="Help"
        subtitleTextKey="NothingIsLost"
        LeftIcon={<LocationIconSvg width={40} height={40} />}
      />
    </Specimens>
    <Specimens title="Divider">
      <Divider />
      <Divider type="dashed" />
      <View style={tailwind.style('h-2')} />
      <Divider labelPosition="center" offset={6} offsetBackground="#F8F9FB">
        <Text textWithoutTranslation="Today" type="body-7" />
      </Divider>
      <View style={tailwind.style('h-10 flex-row')}>
        <Divider direction="vertical" type="dashed" />
      </View>
    </Specimens>
    <Specimens title="Avatar" inRows>
      <Avatar uri="white_sedan_front" />
      <Avatar uri="auto" type="md" isLink />
      <Avatar type="sm" />
    </Specimens>
  </>
);
