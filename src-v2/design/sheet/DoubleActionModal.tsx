/*
 * Asks a question in a pop-up sheet with two answers stacked below the text. The owner presents
 * the sheet through `doubleActionModalRef`; the remaining props go unchanged to the screen inside.
 * That screen reports through `onAsked` when it mounts, and each button hands its press straight
 * to the owner's callback.
 */
import { type RefObject, useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { Button } from '../button/Button';
import { useSafeAreaInsets } from '../layout/use-safe-area-insets';
import { tailwind } from '../styling/utility-classes';
import { Text } from '../text/Text';
import { PopUpModal } from './PopUpModal';
import type { SheetHandle } from './shared-refs/refs-context';

interface DoubleActionProps {
  titleTextKey?: AnyTextKey;
  /**
   * Fills in the title's text, and has no effect without `titleTextKey`. The subtitle's arguments
   * work the same way.
   */
  titleArgs?: readonly TranslationArg[];
  subtitleTextKey?: AnyTextKey;
  subtitleArgs?: readonly TranslationArg[];
  /** The safe answer. */
  primaryButtonTextKey: AnyTextKey;
  primaryButtonTextArgs?: readonly TranslationArg[];
  /** The answer that removes something. */
  secondaryButtonTextKey: AnyTextKey;
  secondaryButtonTextArgs?: readonly TranslationArg[];
  /**
   * Neither answer dismisses the sheet here, so an owner that wants it closed after a press has to
   * do that through the ref.
   */
  onPrimaryAction(): void;
  onSecondaryAction(): void;
  /** Called when the question is shown. */
  onAsked?(): void;
}

function DoubleActionScreen(props: DoubleActionProps) {
  const { titleTextKey, subtitleTextKey } = props;
  // The content is mounted only while the sheet is open.
  const tellAsked = useEffectEvent(() => props.onAsked?.());
  // The empty list makes this run once per mounting, not on each render of the owner, while the
  // effect event still calls the latest `onAsked`.
  useEffect(() => tellAsked(), []);
  return (
    <View style={[tailwind.style('px-6 pt-7 gap-2'), { paddingBottom: useSafeAreaInsets().bottom || 16 }]}>
      {titleTextKey && (
        <Text textKey={titleTextKey} args={props.titleArgs} type="title-3" accessibilityRole="header" />
      )}
      {subtitleTextKey && (
        <Text textKey={subtitleTextKey} args={props.subtitleArgs} type="body-2" tone="muted" />
      )}
      <View style={tailwind.style('gap-3 mt-4')}>
        <Button
          testID="favourites-cancel-delete-button"
          type="secondary"
          textKey={props.primaryButtonTextKey}
          args={props.primaryButtonTextArgs}
          onPress={props.onPrimaryAction}
        />
        <Button
          testID="delete-confirm-button"
          type="danger"
          textKey={props.secondaryButtonTextKey}
          args={props.secondaryButtonTextArgs}
          onPress={props.onSecondaryAction}
        />
      </View>
    </View>
  );
}

/** Asks before something is removed. */
export const DoubleActionModal = ({
  doubleActionModalRef,
  ...content
}: DoubleActionProps & { doubleActionModalRef: RefObject<SheetHandle | null> }) => (
  <PopUpModal sheetRef={doubleActionModalRef} borderRadius={32}>
    <DoubleActionScreen {...content} />
  </PopUpModal>
);
