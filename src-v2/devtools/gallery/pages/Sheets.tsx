/*
 * Gives a button for each way of setting up a pop-up sheet, and for a long scrolling sheet and an
 * animated modal. The two families open differently: a sheet through a ref, by calling `present`
 * and `dismiss`, the modal through a boolean in state. Each specimen owns its ref or state, so
 * opening one leaves the others alone.
 */
import { type ComponentProps, useRef, useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { InputField } from '@/design/inputs/InputField';
import { AnimatedModal } from '@/design/modal/AnimatedModal';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { Specimens } from '../Specimens';

/**
 * What each specimen adds to the shared props. The key becomes the button's text and the end of
 * its `testID`, as in `sheet-plain`.
 */
const kinds: Record<string, Partial<ComponentProps<typeof PopUpModal>>> = {
  plain: {},
  handle: { showHandle: true },
  'close button': { showCloseButton: true },
  'half the screen': { enableDynamicSizing: false, showHandle: true },
  gradient: { backdropGradient: ['#14171F00', '#14171F'] },
};

/**
 * The options are spread last, so an entry of `kinds` that set `sheetRef` or `contentStyle` would
 * replace the one given here. With another ref, the buttons would have no sheet to act on.
 */
function SheetSpecimen({ name, options }: { name: string; options: (typeof kinds)[string] }) {
  // Null until the sheet attaches its handle, hence the optional calls: a press before then does
  // nothing.
  const sheet = useRef<SheetHandle>(null);
  return (
    <>
      <Button
        type="secondary"
        size="md"
        text={name}
        testID={`sheet-${name}`}
        onPress={() => sheet.current?.present()}
      />
      <PopUpModal sheetRef={sheet} contentStyle={tailwind.style('p-6 pb-8 gap-2')} {...options}>
        <Text textWithoutTranslation="Cancel this ride?" type="title-3" />
        <Text
          textWithoutTranslation="Your driver is two minutes away. A fee of ₹30 applies."
          type="subhead-2"
          tone="muted"
          style={tailwind.style('mb-4')}
        />
        <Button text="Keep the ride" onPress={() => sheet.current?.dismiss()} />
        <Button type="secondary-danger" text="Cancel ride" onPress={() => sheet.current?.dismiss()} />
      </PopUpModal>
    </>
  );
}

/**
 * Fills a scrolling sheet with 40 lines, from 'Stop 1' at index 0 to 'Stop 40' at index 39, to
 * show content taller than the sheet. The lines all differ, which lets them serve as keys.
 */
function LongSheet() {
  const sheet = useRef<SheetHandle>(null);
  return (
    <>
      <Button
        type="secondary"
        size="md"
        text="long"
        testID="sheet-long"
        onPress={() => sheet.current?.present()}
      />
      <PopUpModal sheetRef={sheet} isScrollable showHandle>
        <View style={tailwind.style('p-6 gap-4')}>
          {Array.from({ length: 40 }, (_, index) => `Stop ${index + 1}`).map(stop => (
            <Text key={stop} textWithoutTranslation={stop} type="subhead-2" />
          ))}
        </View>
      </PopUpModal>
    </>
  );
}

/**
 * The modal gets the setter along with the flag, so its own ways of closing and the button inside
 * can end in the same state. If the flag stayed true after closing, the next press on the opening
 * button would change nothing. The input field gives `avoidKeyboard` something to act on.
 */
function ModalSpecimen() {
  const [isVisible, setIsVisible] = useState(false);
  return (
    <>
      <Button
        type="secondary"
        size="md"
        text="animated modal"
        testID="animated-modal"
        onPress={() => setIsVisible(true)}
      />
      <AnimatedModal
        visible={isVisible}
        setVisible={setIsVisible}
        allowCloseOnBackdropPress
        showCloseButton
        avoidKeyboard
        contentStyle={tailwind.style('p-6 pb-8 gap-4')}
      >
        <Text textWithoutTranslation="The price has changed" type="title-3" />
        <InputField type="secondary" placeholder="Your offer" />
        <Button textKey="GotIt" onPress={() => setIsVisible(false)} />
      </AnimatedModal>
    </>
  );
}

export const Sheets = () => (
  <Specimens title="Pop-up sheet" inRows>
    {Object.entries(kinds).map(([name, options]) => (
      <SheetSpecimen key={name} name={name} options={options} />
    ))}
    <LongSheet />
    <ModalSpecimen />
  </Specimens>
);
