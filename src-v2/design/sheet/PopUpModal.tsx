/*
 * Stands in for a pop-up sheet until it is first presented, and only then mounts the lazily loaded
 * one. Owners hold a handle made here, which passes calls on to the kit's sheet once that exists.
 * Presenting and dismissing go through `steering`, which is also told when the sheet moves and
 * closes.
 */
import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { whenLaunchSettled } from '@/app/launch/first-frame';
import { lazyPart } from '@/app/routes/lazy-screen';
import type { PopUpModalProps } from './PopUpSheet';
import type { SheetHandle } from './shared-refs/refs-context';
import { useHolderOf } from './shared-refs/shared-ref';
import { steerSheet } from './steer-sheet';

const loadSheet = async () => (await import('./PopUpSheet')).PopUpSheet;
const PopUpSheet = lazyPart(loadSheet);
// Loads the sheet ahead of time, so that the first one opens without a wait.
whenLaunchSettled(() => void loadSheet().catch(() => undefined));

/** The app's pop-up sheet. It is as high as its content unless `enableDynamicSizing` is off. */
export function PopUpModal(props: PopUpModalProps) {
  const sheet = useRef<SheetHandle>(null);
  const handle = useHolderOf(props.sheetRef);
  const [steering] = useState(() => steerSheet(sheet));
  const [isGone, setIsGone] = useState(false);
  // Undefined until the first presentation. The data is wrapped in an object, so that presenting
  // without data still counts as opening.
  const [opening, setOpening] = useState<{ data?: unknown }>();

  useImperativeHandle(
    handle,
    (): SheetHandle => ({
      present(data) {
        setIsGone(false);
        if (sheet.current) steering.present(data);
        else setOpening({ data });
      },
      dismiss(animation) {
        // Before the kit's sheet exists, a dismissal takes back the pending opening, so nothing
        // appears later.
        if (sheet.current) steering.dismiss(animation);
        else setOpening(undefined);
      },
      close: animation => sheet.current?.close(animation),
      forceClose: animation => sheet.current?.forceClose(animation),
      expand: animation => sheet.current?.expand(animation),
      collapse: animation => sheet.current?.collapse(animation),
      snapToIndex: (index, animation) => sheet.current?.snapToIndex(index, animation),
      snapToPosition: (position, animation) => sheet.current?.snapToPosition(position, animation),
    }),
    [steering],
  );
  useEffect(() => {
    // Effects of children run before those of their parent, so `ClearLeftover` has removed the
    // closed sheet by the time it may come back.
    if (isGone) steering.comeBack();
  }, [isGone, steering]);

  if (!opening) return null;
  return (
    <PopUpSheet
      {...props}
      onDismissed={() => {
        const comesBack = steering.noteClosed();
        setIsGone(true);
        // A sheet that is about to return hasn't closed for its owner, so the owner isn't told.
        if (!comesBack) props.onDismissed?.();
      }}
      sheet={sheet}
      handle={handle}
      isGone={isGone}
      onReady={() => steering.present(opening.data)}
      onMove={steering.noteMove}
      isLeaving={steering.isLeaving}
    />
  );
}
