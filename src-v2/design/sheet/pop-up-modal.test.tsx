/*
 * Checks that a `PopUpModal` draws its contents only after `present`, whether it is steered by a
 * plain reference or by one from `refsContext`. Here the kit isn't mocked.
 */
import { act, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { ContextWrapper } from '@/shell/start/ContextWrapper';
import { Text } from '../text/Text';
import { PopUpModal } from './PopUpModal';
import { refsContext, type SheetHandle } from './shared-refs/refs-context';

test('a sheet’s content is there once somebody presents it, through a reference of its own or a shared one', async () => {
  const own = createRef<SheetHandle>();
  render(
    <ContextWrapper>
      <PopUpModal sheetRef={own}>
        <Text textWithoutTranslation="Own" />
      </PopUpModal>
      <PopUpModal sheetRef={refsContext.faqSheetRef}>
        <Text textWithoutTranslation="Shared" />
      </PopUpModal>
    </ContextWrapper>,
  );
  expect([screen.queryByText('Own'), screen.queryByText('Shared')]).toEqual([null, null]);
  // One `act` holds all three calls, so `own` is presented and dismissed before React draws the
  // result.
  act(() => {
    own.current?.present();
    refsContext.faqSheetRef.current?.present();
    // Dismissed before it could open.
    own.current?.dismiss();
  });
  expect(await screen.findByText('Shared')).toBeTruthy();
  // Looked for only after the shared sheet has appeared, so that its absence doesn't merely mean
  // it is late.
  expect(screen.queryByText('Own')).toBeNull();
});
