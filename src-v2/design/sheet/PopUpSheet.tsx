import {
  type BottomSheetBackdropProps,
  BottomSheetModal,
  type BottomSheetModalProps,
  BottomSheetScrollView,
  BottomSheetView,
} from '@gorhom/bottom-sheet';
import {
  type ReactElement,
  type ReactNode,
  type RefObject,
  useEffect,
  useEffectEvent,
  useId,
  useState,
} from 'react';
import { Dimensions, type StyleProp, View, type ViewStyle } from 'react-native';
import { onClearFront } from '@/app/routes/hold-front';
import { useSafeAreaInsets } from '../layout/use-safe-area-insets';
import { IsLeavingContext } from '../press/is-leaving';
import { useIsTapMeant } from '../press/second-tap';
import { useThemeColors } from '../tokens/use-theme-colors';
import { BottomSheetBackdrop, GradientBottomSheetBackdrop } from './BottomSheetBackdrop';
import { ClearLeftover, useClearWithOwner } from './ClearLeftover';
import { ClosePopupBtn } from './ClosePopupBtn';
import { plainSheet } from './plain-sheet';
import { noteRoomAbove } from './room-above-sheets';
import { SheetDialog } from './SheetDialog';
import { SheetHandleBar } from './SheetHandleBar';
import type { SheetHandle } from './shared-refs/refs-context';
import { useIsInBottomSheet } from './use-is-in-bottom-sheet';

const DEFAULT_SNAP_POINTS = ['50%'];

/**
 * In a lower window, as when a browser enlarges the page or the phone lies on its side, most sheets
 * are too high to be seen whole.
 */
const LOW_WINDOW = 500;

export interface PopUpModalProps
  extends Omit<BottomSheetModalProps, 'ref' | 'children' | 'handleComponent' | 'handleStyle'> {
  /** Presents and dismisses the sheet. */
  sheetRef?: RefObject<SheetHandle | null>;
  children?: ReactNode;
  isScrollable?: boolean;
  /** The content holds one of the kit's lists, which must lie in no other scrolling view. */
  bringsOwnList?: boolean;
  showBackdrop?: boolean;
  backdropGradient?: readonly string[];
  borderRadius?: number;
  showHandle?: boolean;
  handleStyle?: StyleProp<ViewStyle>;
  handleComponent?: ReactElement;
  /** Floats above the sheet in place of a handle. */
  showCloseButton?: boolean;
  /** What the close button does instead of dismissing the sheet. */
  onClose?: () => void;
  /** Called when the rider taps beside the sheet or presses back. */
  onHardwareBackPress?: () => void;
  /** Called when the sheet has closed, whatever closed it. */
  onDismissed?: () => void;
  contentStyle?: StyleProp<ViewStyle>;
}

interface PopUpSheetProps extends PopUpModalProps {
  /** The kit's own handle, which only `PopUpModal` uses. */
  sheet: RefObject<SheetHandle | null>;
  /** The handle for everybody else, made by `PopUpModal`. */
  handle: RefObject<SheetHandle | null>;
  onReady: () => void;
  /** Called whenever the sheet begins to move, and again when it has arrived. */
  onMove: () => void;
  isLeaving: () => boolean;
  /** The sheet has closed, and nobody has presented it since. */
  isGone: boolean;
}

/**
 * Closes the sheet when something has to be seen at once, such as an SOS. Part of the sheet's content, so
 * that it is mounted only while the sheet is open.
 */
function GivesWay({ handle, name }: Pick<PopUpSheetProps, 'handle'> & { name: string }) {
  useEffect(() => onClearFront(() => handle.current?.dismiss()), [handle]);
  useEffect(() => () => noteRoomAbove(name), [name]);
  return null;
}

/**
 * Takes no press while the sheet comes: a second tap on the button that has opened it would answer
 * before the question could be read.
 */
function SheetContent({
  isScrollable,
  style,
  children,
}: Pick<PopUpModalProps, 'isScrollable' | 'children'> & { style: StyleProp<ViewStyle> }) {
  const frame: StyleProp<ViewStyle> = [style, { pointerEvents: useIsTapMeant() ? 'auto' : 'none' }];
  return isScrollable ? (
    <BottomSheetScrollView>
      <View style={frame}>{children}</View>
    </BottomSheetScrollView>
  ) : (
    <BottomSheetView accessible={false} style={frame}>
      {children}
    </BottomSheetView>
  );
}

/** What a pop-up sheet is made of. It loads when the first one is opened. */
export function PopUpSheet({
  sheet,
  handle,
  onReady,
  onMove,
  isLeaving,
  isGone,
  sheetRef,
  children,
  isScrollable = false,
  bringsOwnList = false,
  showBackdrop = true,
  backdropGradient,
  borderRadius = 16,
  showHandle = false,
  handleStyle,
  handleComponent,
  showCloseButton = false,
  onClose,
  onHardwareBackPress,
  onDismissed,
  contentStyle,
  enableDynamicSizing = true,
  snapPoints = DEFAULT_SNAP_POINTS,
  ...kitProps
}: PopUpSheetProps) {
  const tellReady = useEffectEvent(onReady);
  useEffect(() => tellReady(), []);
  const id = useId();
  const name = kitProps.name ?? id;
  const noteOpening = useClearWithOwner(name);
  const noteMove = (to: number, top: number) => {
    noteOpening();
    onMove();
    noteRoomAbove(name, to < 0 ? undefined : top);
  };
  const isInSheet = useIsInBottomSheet();
  const { top } = useSafeAreaInsets();
  const { Fill_neutralUltraLow } = useThemeColors();
  // Decided once: another view around the content would mount it anew.
  const [isLow] = useState(() => Dimensions.get('window').height < LOW_WINDOW);

  const renderBackdrop = (props: BottomSheetBackdropProps) => {
    const own = { ...props, sheetRef: sheetRef ?? handle, onHardwareBackPress, showBackdrop, isPopUp: true };
    return backdropGradient ? (
      <GradientBottomSheetBackdrop {...own} dimGradient={backdropGradient} />
    ) : (
      <BottomSheetBackdrop {...own} />
    );
  };
  const renderHandle = () => {
    if (showCloseButton) {
      return (
        <ClosePopupBtn
          testID="popup_modal_close_button"
          eventName="popup_modal_close_button"
          onPress={onClose ?? (() => handle.current?.dismiss())}
        />
      );
    }
    return handleComponent ?? <SheetHandleBar style={handleStyle} />;
  };
  const content = typeof children !== 'function' && (
    <IsLeavingContext value={isLeaving}>{children}</IsLeavingContext>
  );

  return (
    <>
      <BottomSheetModal
        ref={sheet}
        {...plainSheet}
        backgroundStyle={{ backgroundColor: Fill_neutralUltraLow, borderRadius }}
        backdropComponent={renderBackdrop}
        containerComponent={SheetDialog}
        handleComponent={showCloseButton || showHandle ? renderHandle : null}
        enableOverDrag={false}
        keyboardBlurBehavior="restore"
        enableDismissOnClose
        bottomInset={0}
        topInset={top}
        onDismiss={onDismissed}
        // A sheet that opens from inside another belongs to its content: closing that would take both down.
        stackBehavior={isInSheet ? 'push' : undefined}
        {...kitProps}
        onAnimate={(...move) => {
          const [, to, , top] = move;
          noteMove(to, top);
          kitProps.onAnimate?.(...move);
        }}
        // For riders who want less motion the sheet is open at once, and `onAnimate` isn't called.
        onChange={(...change) => {
          const [to, top] = change;
          if (to >= 0) noteMove(to, top);
          kitProps.onChange?.(...change);
        }}
        name={name}
        enableDynamicSizing={enableDynamicSizing}
        snapPoints={enableDynamicSizing ? undefined : snapPoints}
      >
        <GivesWay handle={handle} name={name} />
        {bringsOwnList ? (
          content
        ) : (
          <SheetContent isScrollable={isScrollable || (isLow && enableDynamicSizing)} style={contentStyle}>
            {content}
          </SheetContent>
        )}
      </BottomSheetModal>
      {isGone && <ClearLeftover name={name} />}
    </>
  );
}
