/*
 * Draws the logout row, which signs nobody out itself: it presents a sheet mounted elsewhere,
 * reached through the shared refs. Without a mounted sheet, a press does nothing.
 */
import { LineIcon } from '@/design/icons/LineIcon';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { useTheme } from '@/design/theme/theme';
import { ProfileOption } from './ProfileOption';

export function LogoutRow({ isLastItem }: { isLastItem: boolean }) {
  const theme = useTheme();
  const { logoutModalRef } = useRefsContext();
  return (
    <ProfileOption
      testID="log-out"
      icon={<LineIcon name="logout" color={theme.danger} />}
      textKey="Logout"
      onPress={() => logoutModalRef.current?.present()}
      isLastItem={isLastItem}
    />
  );
}
