/*
 * Draws the delete row as a card of its own below other content and keeps the open state of the
 * reason sheet next to it. Both depend on a feature flag, and the deletion itself is left to the
 * sheet.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { ProfileOption } from '../menu/ProfileOption';
import { DeleteAccountReason } from './DeleteAccountReason';
import { leavingTexts } from './leaving-texts';

/** The row that deletes the account, with its sheet. */
export function DeleteAccountRow() {
  const theme = useTheme();
  const isOffered = useAppSelector(state => selectNewFeatureFlags(state).enableDeleteAccountFlow);
  const [isOpen, setIsOpen] = useState(false);
  // Stands after the hooks, because React needs them to run in the same order on each render, also
  // when the flag changes.
  if (!isOffered) return null;
  return (
    <View style={theme.style('mt-3 bg-surface rounded-3xl')}>
      <ProfileOption
        testID="delete-account"
        icon={<LineIcon name="trash" color={theme.danger} />}
        textKey={leavingTexts.DeleteAccount}
        onPress={() => setIsOpen(true)}
        isLastItem
      />
      <DeleteAccountReason isOpen={isOpen} onClose={() => setIsOpen(false)} />
    </View>
  );
}
