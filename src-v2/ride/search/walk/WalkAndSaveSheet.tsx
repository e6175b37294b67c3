/*
 * Shows the walks as radio rows above a button that takes the selected one, in a modal sheet. It
 * keeps no selection itself: a pressed row calls back, and the parent passes new rows and texts.
 * The sheet opens when it is mounted and reports its outcome only once it has been dismissed,
 * either as a confirmation or as a dismissal. It also reports its height after each layout, so
 * that the parent knows how much of the screen it covers.
 */
import { useEffect, useRef } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { ScrollView } from 'react-native-gesture-handler';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Shimmer } from '@/design/loading/Shimmer';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { useWalkOptionsSheetPosition } from '@/design/sheet-position/AnimatedValuesProvider';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { getMapSnapHeight } from '../map/estimates-sheet-stops';
import { WalkAndSavePicture } from './WalkAndSavePicture';
import { WALK_ACCENT } from './walk-colors';
import type { WalkKind } from './walk-options';
import { walkTexts } from './walk-texts';

/**
 * One walk as the list shows it, with all texts already translated and formatted by the parent.
 */
interface WalkRow {
  /**
   * Must be unique among the rows, since React tells them apart by it.
   */
  key: string;
  /**
   * Also part of the row's test id, so two walks of the same kind share that id.
   */
  kind: WalkKind;
  title: string;
  distanceText: string;
  savingText?: string;
  /**
   * Drawn apart from `savingText`: if both are set, the shimmer and the text stand side by side.
   */
  savingPending: boolean;
  isRecommended: boolean;
  selected: boolean;
  onPress(): void;
}

export interface WalkAndSaveSheetProps {
  rows: readonly WalkRow[];
  confirmLabel: string;
  /** The fare without the walk. */
  confirmOriginalLabel?: string;
  /**
   * Stands before the fare on the button and is read out first, as in "Auto, 90, 110" for the
   * vehicle, the fare and the fare without the walk.
   */
  confirmVehicleName?: string;
  /**
   * Shows the button as loading while the fares of the selected walk are fetched.
   */
  isPricing: boolean;
  canConfirm: boolean;
  /**
   * Announced at once by screen readers, and cut off after two lines.
   */
  errorText?: string;
  /**
   * Called after the sheet has closed, not at the press of the button.
   */
  onConfirm(): void;
  /**
   * Called when the sheet closes in any way other than through the button.
   */
  onDismiss(): void;
  /** With the sheet's handle. */
  onHeightMeasured(height: number): void;
}

/** Of the window's height. The rest is for the map, which shows the walk that is selected. */
const LIST_SHARE = 0.3;
/**
 * The picture is left out up to and including this height, to leave room for the rows. At 800 it
 * is shown, and the list may take up to 800 × 0.3 = 240 before it scrolls.
 */
const SHORT_SCREEN = 640;
/**
 * The measured content doesn't include the handle, so this is added before the height is reported:
 * 376 becomes 400.
 */
const SHEET_HANDLE_DP = 24;

/**
 * The border is equally wide on every row and only its colour marks the selection, so rows don't
 * shift when another is chosen.
 */
function OptionRow({ row }: { row: WalkRow }) {
  const theme = useTheme();
  return (
    <Pressable
      testID={`walk_option_${row.kind}`}
      eventName="walk_option"
      accessibilityRole="radio"
      aria-checked={row.selected}
      onPress={row.onPress}
      style={[
        theme.style('flex-row items-center gap-3 px-3.5 py-2 rounded-2xl bg-surface'),
        { borderWidth: 1.5, borderColor: row.selected ? theme.primary : theme.line },
      ]}
    >
      <View style={theme.style('flex-1')}>
        <Text textWithoutTranslation={row.title} type="body-1" />
        <View style={theme.style('flex-row items-center gap-2')}>
          <Text textWithoutTranslation={row.distanceText} type="body-6" tone="muted" />
          {row.isRecommended && (
            <View style={theme.style('px-1.5 rounded-md bg-successSoft')}>
              <Text textKey={walkTexts.SuggestedBadge} type="body-6" tone="success" />
            </View>
          )}
        </View>
      </View>
      {row.savingPending && <Shimmer width={60} height={14} />}
      {row.savingText && (
        <Text textWithoutTranslation={row.savingText} type="callout-1" style={{ color: WALK_ACCENT }} />
      )}
    </Pressable>
  );
}

/** All walks of a search. It has no backdrop, since the map behind it shows the one that is selected. */
export function WalkAndSaveSheet(props: WalkAndSaveSheetProps) {
  const { rows, errorText, confirmVehicleName, confirmLabel, confirmOriginalLabel } = props;
  const theme = useTheme();
  const { height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  // Passed to the modal as its animated position, so that views sharing this value can follow the
  // sheet.
  const position = useWalkOptionsSheetPosition();
  const sheetRef = useRef<SheetHandle>(null);
  // Waits for the effect because the ref is empty during the first render. The empty list of
  // dependencies makes it run once for each mount.
  useEffect(() => sheetRef.current?.present(), []);
  // High enough to hide the sheet with the fares.
  const minHeight = getMapSnapHeight(height) - SHEET_HANDLE_DP / 2;
  // Tells the two ways of closing apart. A ref is enough, since it is read only when the sheet has
  // closed and nothing drawn depends on it.
  const isTaken = useRef(false);
  return (
    <PopUpModal
      sheetRef={sheetRef}
      showHandle
      showBackdrop={false}
      animatedPosition={position}
      backgroundStyle={[theme.style('bg-surface rounded-3xl'), { boxShadow: '0 -2px 12px #14171F22' }]}
      onDismissed={() => (isTaken.current ? props.onConfirm() : props.onDismiss())}
    >
      <View
        testID="walk_and_save_sheet"
        onLayout={({ nativeEvent }) => props.onHeightMeasured(nativeEvent.layout.height + SHEET_HANDLE_DP)}
        style={[theme.style('px-4 gap-3 justify-between'), { paddingBottom: bottom, minHeight }]}
      >
        <View style={theme.style('flex-row items-center gap-3')}>
          {height > SHORT_SCREEN && <WalkAndSavePicture />}
          <View style={theme.style('flex-1')}>
            <Text textKey={walkTexts.WalkAndSaveTitle} type="title-3" accessibilityRole="header" />
            <Text textKey={walkTexts.WalkAndSaveSubtitle} type="body-6" tone="muted" />
          </View>
        </View>
        <ScrollView
          accessibilityRole="radiogroup"
          style={{ maxHeight: height * LIST_SHARE }}
          contentContainerStyle={theme.style('gap-2')}
        >
          {rows.map(row => (
            <OptionRow key={row.key} row={row} />
          ))}
        </ScrollView>
        {errorText && (
          <Text
            textWithoutTranslation={errorText}
            type="body-6"
            tone="danger"
            accessibilityRole="alert"
            aria-live="assertive"
            numberOfLines={2}
          />
        )}
        <Button
          testID="walk_and_save_confirm"
          text={confirmLabel}
          suffix={
            confirmOriginalLabel && (
              <Text
                textWithoutTranslation={confirmOriginalLabel}
                type="body-6"
                tone="onPrimary"
                numberOfLines={1}
                style={{ textDecorationLine: 'line-through' }}
              />
            )
          }
          prefix={
            confirmVehicleName && (
              <Text textWithoutTranslation={`${confirmVehicleName} ·`} type="callout" tone="onPrimary" />
            )
          }
          accessibilityLabel={[confirmVehicleName, confirmLabel, confirmOriginalLabel]
            .filter(Boolean)
            .join(', ')}
          disabled={!props.canConfirm}
          isLoading={props.isPricing}
          onPress={() => {
            // Has to be set before the sheet is dismissed, or a walk that was taken would be
            // reported as a dismissal.
            isTaken.current = true;
            sheetRef.current?.dismiss();
          }}
        />
      </View>
    </PopUpModal>
  );
}
