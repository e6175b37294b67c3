/*
 * Lays a ticket's content on paper and picks one of three ways to show it: the bare paper, a modal
 * sheet, or a sheet inside a screen. Both sheets share the scrolling content, which also ties
 * closing to the back press. The modal registers a handle in `ticketUIRef`, through which other
 * code presents or dismisses tickets by journey. Since several modals can be mounted at once,
 * `openTicket` remembers which one was presented last.
 */
import BottomSheet, {
  type BottomSheetBackdropProps,
  BottomSheetModal,
  BottomSheetScrollView,
} from '@gorhom/bottom-sheet';
import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import Animated, { interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { noteShownCode, onClearFront } from '@/app/routes/hold-front';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { plainSheet } from '@/design/sheet/plain-sheet';
import { SheetDialog } from '@/design/sheet/SheetDialog';
import { refsContext, type TicketSheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { useHolderOf } from '@/design/sheet/shared-refs/shared-ref';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { PAPER, PAPER_EDGE, usePaperWidth } from '../../tickets/paper';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import type { RenderType } from '../ticket-ui-props';
import { NotchedHandle, ReverseNotchedHandle } from './NotchedHandle';

interface PaperProps {
  ref?: Ref<View>;
  onClose?(): void;
  children: ReactNode;
}

function Paper({ ref, onClose, children }: PaperProps) {
  const theme = useTheme();
  const width = usePaperWidth();
  return (
    <View ref={ref} testID="ticket" style={{ width, alignSelf: 'center' }}>
      <NotchedHandle onClose={onClose} />
      <View
        style={[theme.style('gap-4 border-l border-r'), { backgroundColor: PAPER, borderColor: PAPER_EDGE }]}
      >
        {children}
      </View>
      <ReverseNotchedHandle />
    </View>
  );
}

/** The dark ground on which a ticket's sheet comes up. */
function CustomBackground({ style, animatedIndex }: BottomSheetBackdropProps) {
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  // Index -1 is the closed sheet and 0 the open one, so halfway up, at -0.5, the opacity is 0.425.
  // The clamp keeps it within 0 and 0.85.
  const fading = useAnimatedStyle(() => ({
    opacity: interpolate(animatedIndex.get(), [-1, 0], [0, 0.85], 'clamp'),
  }));
  return (
    <Animated.View
      pointerEvents="none"
      style={[
        style,
        theme.style('items-center'),
        { backgroundColor: '#313131', paddingTop: top + 8 },
        fading,
      ]}
    >
      <Text aria-hidden textKey={texts.TicketGenerated} type="callout" tone="onInverse" />
      {/* Seen until the ticket has come up. */}
      <View aria-hidden style={{ marginTop: 24 }}>
        <View style={{ height: 14, opacity: 0.4 }}>
          <LineIcon name="chevron-up" size={32} color={theme.onInverse} />
        </View>
        <LineIcon name="chevron-up" size={32} color={theme.onInverse} />
      </View>
    </Animated.View>
  );
}

/**
 * With a single stop, index 0 is the fully open sheet, which the fading of the backdrop counts on.
 */
const WHOLE_HEIGHT = ['100%'];

function SheetContent({ ref, onClose, children }: PaperProps) {
  const { top } = useSafeAreaInsets();
  // What `onClearFront` returns becomes the effect's cleanup, so it must stay the returned value.
  // Without `onClose` nothing is registered.
  useEffect(() => onClose && onClearFront(onClose), [onClose]);
  // The press counts as handled just when there is an `onClose` to call.
  useDebounceBackPress(() => {
    onClose?.();
    return !!onClose;
  });
  return (
    <BottomSheetScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingTop: top + 44, paddingBottom: 24 }}
    >
      <Paper ref={ref} onClose={onClose}>
        {children}
      </Paper>
    </BottomSheetScrollView>
  );
}

/** The ticket that is open. Whoever closes it may hold the sheet of another one. */
let openTicket: { journeyId: string; close(): void } | undefined;

interface TicketModalProps extends PaperProps {
  journeyId: string;
}

/** The app's ticket sheet. Nothing of the ticket is drawn, polled or guarded until it is presented. */
function TicketModal({ journeyId, onClose, children }: TicketModalProps) {
  const sheet = useRef<BottomSheetModal>(null);
  // Set while the paper is mounted, which is how `close` tells an open sheet from a closed one.
  const content = useRef<View>(null);
  const [isPresented, setIsPresented] = useState(false);
  // What `noteShownCode` returns runs as cleanup when the sheet closes or unmounts.
  useEffect(() => (isPresented ? noteShownCode() : undefined), [isPresented]);
  // Leaving a ticket always dismisses this sheet. Dismissing it while it is closed must do nothing, or the
  // sheet library would ignore the next `present`.
  const close = () => {
    // `close` uses nothing but a state setter and refs, so the copy that `openTicket` keeps from
    // an earlier render still works.
    setIsPresented(false);
    if (content.current) sheet.current?.dismiss();
  };
  const { ticketUIRef } = refsContext;
  // There is no dependency list, so the handle is renewed after each render.
  useImperativeHandle(useHolderOf<TicketSheetHandle>(ticketUIRef), () => ({
    journeyId,
    present(wanted = journeyId) {
      // Another journey's ticket is handed to the last holder with that id. It is called without
      // an argument and so presents itself, which ends the passing on. If no holder matches, this
      // sheet comes up.
      const other = wanted !== journeyId && ticketUIRef.findLast(each => each.journeyId === wanted);
      if (other) return other.present();
      openTicket = { journeyId, close };
      setIsPresented(true);
      sheet.current?.present();
    },
    // Closes the open ticket, whichever handle was asked. With an id, it does so just if that
    // ticket is the open one. `openTicket` stays set afterwards, so a second call reaches `close`
    // again, where the check of `content` stops it.
    dismiss(only) {
      if (!only || only === openTicket?.journeyId) openTicket?.close();
    },
  }));
  return (
    <BottomSheetModal
      ref={sheet}
      {...plainSheet}
      backgroundComponent={null}
      backdropComponent={CustomBackground}
      containerComponent={SheetDialog}
      handleComponent={null}
      enableDynamicSizing={false}
      snapPoints={WHOLE_HEIGHT}
      onDismiss={() => setIsPresented(false)}
    >
      <SheetContent ref={content} onClose={onClose}>
        {children}
      </SheetContent>
    </BottomSheetModal>
  );
}

/** Puts a ticket's content on paper, and shows it as a sheet or inside a screen. */
export function TicketFrame({
  renderType,
  journeyId,
  ...paper
}: TicketModalProps & { renderType: RenderType }) {
  // Neither `ref` nor `onClose` is passed on, so this paper has no close button.
  if (renderType === 'normal') return <Paper>{paper.children}</Paper>;
  // The key mounts a new modal for another journey, so that `isPresented` and the refs don't carry
  // over.
  if (renderType === 'bottomSheetModal')
    return <TicketModal key={journeyId} journeyId={journeyId} {...paper} />;
  return (
    <BottomSheet
      {...plainSheet}
      backgroundComponent={null}
      handleComponent={null}
      enableContentPanningGesture={false}
      enableDynamicSizing={false}
      snapPoints={WHOLE_HEIGHT}
    >
      <SheetContent {...paper} />
    </BottomSheet>
  );
}
