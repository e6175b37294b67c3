import { type ReactNode, useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { DeleteAccountReason } from './DeleteAccountReason';

/**
 * Deletes the account where that is offered. `children` is the row that opens its sheet,
 * as the list around it draws one.
 */
export function DeleteAccount({ children }: { children(open: () => void): ReactNode }) {
  const isOffered = useAppSelector(state => selectNewFeatureFlags(state).enableDeleteAccountFlow);
  const [isOpen, setIsOpen] = useState(false);
  if (!isOffered) return null;
  return (
    <>
      {children(() => setIsOpen(true))}
      <DeleteAccountReason isOpen={isOpen} onClose={() => setIsOpen(false)} />
    </>
  );
}
