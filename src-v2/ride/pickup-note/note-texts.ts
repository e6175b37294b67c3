/*
 * Holds the English texts of the pickup note and builds the quick texts and the text for a voice
 * note. The pills carry keys that are translated when they are drawn or pressed, while a voice
 * note's text is made from the place's own words and isn't translated.
 */
import type { LocationObject } from '@/app/session/places';
import { defineTexts } from '@/i18n/define-texts';
import type { TextKey } from '@/i18n/english';

export const noteTexts = defineTexts({
  NoteForYourDriver: 'Note for your driver',
  AddANoteForYourDriver: 'Add a note for your driver',
  NewFeatureBadge: 'New',
  NoteIsKeptForPickup: 'Kept for this pickup, also for your other rides',
  NotePlaceholder: 'How will your driver find you?',
  BacksideOf: 'Behind',
  ComeTo: 'Come to',
  InfrontOf: 'In front of',
  IAmAt: 'I am at',
  RecordAVoiceNote: 'Record a voice note',
  RecordANewVoiceNote: 'Record a new voice note',
  SaveNote: 'Save note',
  NoteWasNotSaved: 'Your note wasn’t saved. Please try again.',
  VoiceNoteWasNotDeleted: 'Your voice note wasn’t deleted. Please try again.',
  NoMicrophoneForNote:
    'The microphone is turned off or missing. Allow it in your settings, or type your note.',
  NoteEditLimitReached: 'This note can’t be changed again for this ride.',
});

/**
 * `id` is the position in the list, counted from 1, and becomes part of a test id such as
 * `note-pill-1`, so reordering the texts renames the pills.
 */
interface PickupInstructionPill {
  id: string;
  textKey: TextKey;
}

/** How notes usually begin. */
export const createPillOptions = (): PickupInstructionPill[] =>
  [noteTexts.BacksideOf, noteTexts.ComeTo, noteTexts.InfrontOf, noteTexts.IAmAt].map((textKey, i) => ({
    id: String(i + 1),
    textKey,
  }));

/** The text that goes with a voice note: where it was left. */
export function getLocationInstructionText(
  place?: Pick<LocationObject, 'title' | 'addressComponents'> | null,
) {
  // A blank title counts as none, even when the area is known. ` Gate 2 ` in ` Indiranagar ` gives
  // `Gate 2, Indiranagar`, and an empty area is filtered out so that no comma trails.
  const title = place?.title?.trim();
  return title ? [title, place?.addressComponents?.area?.trim()].filter(Boolean).join(', ') : 'Audio Note';
}
