import { useImperativeHandle, useRef, useState } from 'react';
import { whenLaunchSettled } from '@/app/launch/first-frame';
import { lazyPart } from '@/app/routes/lazy-screen';
import type { PopUpModalProps } from './PopUpSheet';
import type { SheetHandle } from './shared-refs/refs-context';
import { useHolderOf } from './shared-refs/shared-ref';

const loadSheet = async () => (await import('./PopUpSheet')).PopUpSheet;
const PopUpSheet = lazyPart(loadSheet);
// The first sheet opens without a wait.
whenLaunchSettled(() => void loadSheet().catch(() => undefined));

/** The app's pop-up sheet. It is as high as its content unless `enableDynamicSizing` is off. */
export function PopUpModal(props: PopUpModalProps) {
  const sheet = useRef<SheetHandle>(null);
  const isOpen = useRef(false);
  const [isGone, setIsGone] = useState(false);
  const [opening, setOpening] = useState<{ data?: unknown }>();

  useImperativeHandle(
    useHolderOf(props.sheetRef),
    (): SheetHandle => ({
      present(data) {
        isOpen.current = true;
        setIsGone(false);
        if (sheet.current) sheet.current.present(data);
        else setOpening({ data });
      },
      dismiss(animation) {
        // The kit would take the dismissal of a closed sheet for the answer to its next opening.
        if (!sheet.current) setOpening(undefined);
        else if (isOpen.current) sheet.current.dismiss(animation);
        isOpen.current = false;
      },
      close: animation => sheet.current?.close(animation),
      forceClose: animation => sheet.current?.forceClose(animation),
      expand: animation => sheet.current?.expand(animation),
      collapse: animation => sheet.current?.collapse(animation),
      snapToIndex: (index, animation) => sheet.current?.snapToIndex(index, animation),
      snapToPosition: (position, animation) => sheet.current?.snapToPosition(position, animation),
    }),
    [],
  );

  if (!opening) return null;
  return (
    <PopUpSheet
      {...props}
      onDismissed={() => {
        isOpen.current = false;
        setIsGone(true);
        props.onDismissed?.();
      }}
      sheet={sheet}
      isGone={isGone}
      onReady={() => sheet.current?.present(opening.data as never)}
    />
  );
}
