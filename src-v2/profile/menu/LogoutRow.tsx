import { LineIcon } from '@/design/icons/LineIcon';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { colors } from '@/design/tokens/colors';
import { ProfileOption } from './ProfileOption';

export function LogoutRow({ isLastItem }: { isLastItem: boolean }) {
  const { logoutModalRef } = useRefsContext();
  return (
    <ProfileOption
      testID="log-out"
      icon={<LineIcon name="logout" color={colors.red800} />}
      textKey="Logout"
      onPress={() => logoutModalRef.current?.present()}
      isLastItem={isLastItem}
    />
  );
}
