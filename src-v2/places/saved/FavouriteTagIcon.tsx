import { LineIcon } from '@/design/icons/LineIcon';
import { colors } from '@/design/tokens/colors';

interface IconProps {
  size?: number;
  /** In place of the kind's own colour. */
  color?: string;
}

const HomeIcon = (look: Required<IconProps>) => <LineIcon name="home" {...look} />;
const WorkIcon = (look: Required<IconProps>) => <LineIcon name="briefcase" {...look} />;
const OtherIcon = (look: Required<IconProps>) => <LineIcon name="heart" {...look} />;
export const AddIcon = (look: IconProps) => <LineIcon name="plus" {...look} />;

const kinds = {
  Home: { Icon: HomeIcon, ownColor: colors.blue800 },
  Work: { Icon: WorkIcon, ownColor: colors.brown500 },
  Favourite: { Icon: OtherIcon, ownColor: colors.red550 },
};

/**
 * The icon of a saved place, by its tag as it is written: a favourite that the
 * rider calls "home" has the heart.
 */
export function FavouriteTagIcon({ tag, size = 20, color }: IconProps & { tag: string }) {
  const { Icon, ownColor } = kinds[tag === 'Home' || tag === 'Work' ? tag : 'Favourite'];
  return <Icon size={size} color={color ?? ownColor} />;
}
