import { use } from 'react';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { CurrentDesign } from '../setup-design';
import { ContactModal } from './ContactModal';
import { ManualContactModal } from './ManualContactModal';
import type { ManualContactProps } from './use-manual-contact';

/** The sheet that offers both ways to add a contact, and the one for typing it. */
export function ContactSheets({ onPick, ...form }: ManualContactProps & { onPick(): void }) {
  const design = use(CurrentDesign);
  const { manageContactsRef, addContactManuallyRef } = useRefsContext();
  const choose = (way: () => void) => () => {
    manageContactsRef.current?.dismiss();
    way();
  };
  return (
    <>
      <PopUpModal sheetRef={manageContactsRef}>
        <ContactModal
          onPick={choose(onPick)}
          onType={choose(() => addContactManuallyRef.current?.present())}
        />
      </PopUpModal>
      <PopUpModal sheetRef={addContactManuallyRef} isScrollable stackBehavior="push">
        {/* A sheet's content is drawn at the root, outside this screen's contexts. */}
        <CurrentDesign value={design}>
          <ManualContactModal {...form} />
        </CurrentDesign>
      </PopUpModal>
    </>
  );
}
