import { useState } from 'react';
import type { LocationObject } from '@/app/session/places';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { NoteEditor } from './NoteEditor';
import { noteTexts } from './note-texts';
import { SavedNote } from './SavedNote';
import type { EditedNote } from './use-note-editor';
import { usePickupNote } from './use-pickup-note';

const PickupInstructionsModalFlow = ({
  onClose,
  ...note
}: Omit<EditedNote, 'onSaved'> & { onClose(): void }) => (
  <ShownSheet onClose={onClose}>
    <SheetFrame testID="note-sheet" titleKey={noteTexts.NoteForYourDriver}>
      <NoteEditor {...note} onSaved={onClose} onCancel={onClose} />
    </SheetFrame>
  </ShownSheet>
);

/**
 * The note for the driver at confirm pickup. `isSettled` is false while the pin
 * is on its way to another place.
 */
export function PickupInstructionDisplay({
  place,
  isSettled,
}: {
  place: LocationObject | null;
  isSettled: boolean;
}) {
  const note = usePickupNote(place);
  const [isOpen, setIsOpen] = useState(false);
  if (!note) return null;
  return (
    <>
      {/* The key changes when the editor opens, which mounts the note anew and stops its recording. */}
      <SavedNote
        key={String(isOpen)}
        note={note.saved}
        canEdit={isSettled}
        onEditPress={() => setIsOpen(true)}
      />
      {isOpen && <PickupInstructionsModalFlow {...note} onClose={() => setIsOpen(false)} />}
    </>
  );
}
