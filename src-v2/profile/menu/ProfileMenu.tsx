import { View } from 'react-native';
import { shallowEqual } from 'react-redux';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { ProfileOption } from './ProfileOption';
import { profileMenu } from './profile-menu';

/** The middle section of editions that name none. */
const SECONDARY_OPTIONS = ['myRides', 'safety', 'helpAndSupport', 'whatsNew', 'settings', 'appIcon'];

const isShown = (state: AppState, id: string) =>
  Object.hasOwn(profileMenu, id) && (profileMenu[id]?.isShown?.(state) ?? true);

function MenuRow({ id, isLastItem }: { id: string; isLastItem: boolean }) {
  const row = profileMenu[id];
  if (!row) return null;
  if ('Row' in row) return <row.Row isLastItem={isLastItem} />;
  return (
    <ProfileOption
      testID={`profile-${id}`}
      icon={<LineIcon name={row.icon} />}
      textKey={row.textKey}
      onPress={row.onPress}
      isLastItem={isLastItem}
    />
  );
}

function Section({ options }: { options: readonly string[] }) {
  const theme = useTheme();
  const ids = useAppSelector(state => options.filter(id => isShown(state, id)), shallowEqual);
  if (ids.length === 0) return null;
  return (
    <View style={theme.style('mt-3 bg-surface rounded-3xl')}>
      {ids.map(id => (
        <MenuRow key={id} id={id} isLastItem={id === ids.at(-1)} />
      ))}
    </View>
  );
}

/**
 * The edition's three sections of the menu. An option without a row is left out, and so is an empty section.
 */
export function ProfileMenu() {
  const { primaryOptions, secondaryOptions, tertiaryOptions } =
    useAppSelector(selectAppConfig).screenConfig.profileTab;
  return (
    <>
      <Section options={primaryOptions} />
      <Section options={secondaryOptions.length > 0 ? secondaryOptions : SECONDARY_OPTIONS} />
      <Section options={tertiaryOptions} />
    </>
  );
}
