import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { TOGGLE_INK, WALK_ACCENT, WalkingFigure } from './walk-look';
import type { WalkKind } from './walk-options';
import { walkTexts } from './walk-texts';

interface WalkRow {
  key: string;
  kind: WalkKind;
  title: string;
  distanceText: string;
  savingText?: string;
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
  confirmVehicleName?: string;
  isPricing: boolean;
  canConfirm: boolean;
  errorText?: string;
  onConfirm(): void;
  onDismiss(): void;
}

function OptionRow({ row }: { row: WalkRow }) {
  const t = useTranslate();
  const theme = useTheme();
  const facts = [row.distanceText, ...(row.isRecommended ? [t(walkTexts.SuggestedBadge)] : [])];
  return (
    <Pressable
      testID={`walk_option_${row.kind}`}
      eventName="walk_option"
      accessibilityRole="radio"
      aria-checked={row.selected}
      onPress={row.onPress}
      style={[
        theme.style('flex-row items-center gap-3 px-4 py-2.5 rounded-2xl'),
        { borderWidth: 1.5, borderColor: row.selected ? TOGGLE_INK : theme.line },
      ]}
    >
      <WalkingFigure color={TOGGLE_INK} />
      <View style={theme.style('flex-1')}>
        <Text textWithoutTranslation={row.title} type="callout-1" />
        <Text textWithoutTranslation={facts.join(' · ')} type="body-6" tone="muted" />
      </View>
      {row.savingPending && <ActivityIndicator color={WALK_ACCENT} aria-hidden />}
      {row.savingText && (
        <Text textWithoutTranslation={row.savingText} type="callout-1" style={{ color: WALK_ACCENT }} />
      )}
    </Pressable>
  );
}

/** All walks of a search. It has no backdrop, since the map behind it shows the one that is selected. */
export function WalkAndSaveSheet({
  rows,
  errorText,
  onConfirm,
  onDismiss,
  ...confirm
}: WalkAndSaveSheetProps) {
  const theme = useTheme();
  const sheet = useRef<SheetHandle>(null);
  useEffect(() => sheet.current?.present(), []);
  const { confirmVehicleName, confirmLabel, confirmOriginalLabel } = confirm;
  const isTaken = useRef(false);
  return (
    <PopUpModal
      sheetRef={sheet}
      isScrollable
      showHandle
      showBackdrop={false}
      borderRadius={24}
      onDismissed={() => (isTaken.current ? onConfirm() : onDismiss())}
    >
      <View testID="walk_and_save_sheet" style={theme.style('px-4 pt-2 pb-4 gap-3')}>
        <View>
          <Text textKey={walkTexts.WalkAndSaveTitle} type="title-3" accessibilityRole="header" />
          <Text textKey={walkTexts.WalkAndSaveSubtitle} type="body" tone="muted" />
        </View>
        <View accessibilityRole="radiogroup" style={theme.style('gap-2')}>
          {rows.map(row => (
            <OptionRow key={row.key} row={row} />
          ))}
        </View>
        {errorText && (
          <Text
            textWithoutTranslation={errorText}
            type="body-6"
            accessibilityRole="alert"
            numberOfLines={2}
          />
        )}
        <Button
          testID="walk_and_save_confirm"
          eventName="walk_and_save_confirm"
          text={[confirmVehicleName, confirmLabel].filter(Boolean).join(' · ')}
          accessibilityLabel={[confirmVehicleName, confirmLabel, confirmOriginalLabel]
            .filter(Boolean)
            .join(', ')}
          disabled={!confirm.canConfirm}
          isLoading={confirm.isPricing}
          onPress={() => {
            isTaken.current = true;
            sheet.current?.dismiss();
          }}
        />
      </View>
    </PopUpModal>
  );
}
