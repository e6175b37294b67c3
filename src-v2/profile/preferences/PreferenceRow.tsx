import { IconTile } from '@/design/icons/IconTile';
import { PreferenceItem } from '@/design/selection/PreferenceItem';
import type { Preference } from './use-preference-items';

interface PreferenceRowProps {
  item: Omit<Preference, 'points'>;
  onOpen?: () => void;
}

export const PreferenceRow = ({ item, onOpen }: PreferenceRowProps) => (
  <PreferenceItem
    testID={`preferences-${item.id}-switch`}
    icon={<IconTile name={item.icon} />}
    label={item.title}
    subtitle={item.subtitle}
    value={item.value}
    disabled={item.disabled}
    isSaving={item.isSaving}
    showChevron={!!onOpen}
    onToggle={item.toggle}
    onCardPress={onOpen}
  />
);
