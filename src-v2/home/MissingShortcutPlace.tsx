/*
 * Listens for a shortcut whose place isn't saved and presents a modal about it. Accepting closes
 * the modal and opens the screen for a new favourite, with that place as the intended tag.
 */
import { useEffect, useState } from 'react';
import { navigate } from '@/app/routes/navigate';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import {
  type ShortcutPlace,
  subscribeMissingShortcutLocation,
} from '@/places/saved/missing-shortcut-location';
import { ShortcutLocationModal } from '@/places/saved/ShortcutLocationModal';

const { shortcutLocationModalRef: sheet } = refsContext;

/** A rider who takes the shortcut home, but has no home saved, is offered to add it. */
export function MissingShortcutPlace() {
  const [missing, setMissing] = useState<ShortcutPlace>();
  // What the subscription returns becomes the effect's cleanup and runs on unmount.
  useEffect(
    () =>
      subscribeMissingShortcutLocation(place => {
        setMissing(place);
        sheet.current?.present();
      }),
    [],
  );
  const add = () => {
    sheet.current?.dismiss();
    navigate('addFavourite', { intendedTag: missing });
  };
  return <ShortcutLocationModal locationType={missing} onAdd={add} />;
}
