/*
 * Lays out one leg of a journey as a row: a mode tile with a rail under it on one side, and title,
 * fare and further content on the other. Rows placed under each other join their rails into a time
 * line. The row holds no state; what the rider can do with the leg comes in as children, for which
 * `LegLinks` draws a wrapping line of small buttons. `dotted` builds one-line texts from parts
 * that may be absent.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { ModeTile } from '../modes/ModeIcon';
import type { TransitType } from '../modes/modes';
import { planningTexts } from './planning-texts';

/**
 * Also the least height of the title line, so that a title of one line stands level with the
 * middle of the tile.
 */
export const TILE_SIZE = 36;

interface LegRowProps {
  order: number;
  type: TransitType;
  title: string;
  subtitle?: string;
  fare?: string;
  /** The colour of the rail down to the next leg. Without one the rail is dotted, as for a walk. */
  color?: string;
  /**
   * Puts a spinner in the place of the fare and marks the row as busy. It doesn't reach the
   * children: their buttons have to be disabled separately, as with `isDisabled` of `LegLinks`.
   */
  isLoading: boolean;
  children?: ReactNode;
}

/**
 * One leg on the journey's time line: its mode, the rail to the next leg, and
 * what there is to know and change.
 */
export function LegRow({ order, type, title, subtitle, fare, color, isLoading, children }: LegRowProps) {
  const theme = useTheme();
  const t = useTranslate();
  // A coloured rail is a filled bar, 4 wide. A dotted one can't be a fill, so it is a border 3
  // wide on the start side, which changes sides in right-to-left layouts.
  const rail = color
    ? { width: 4, borderRadius: 2, backgroundColor: color }
    : { borderStartWidth: 3, borderStyle: 'dotted' as const, borderColor: theme.faint };
  return (
    <View testID={`journey-leg-${order}`} aria-busy={isLoading} style={theme.style('flex-row gap-3')}>
      <View style={theme.style('items-center')}>
        <ModeTile type={type} size={TILE_SIZE} />
        <View style={[theme.style('flex-1 my-1'), rail]} />
      </View>
      <View style={theme.style('flex-1 gap-2.5 pb-5')}>
        <View style={[theme.style('flex-row items-center gap-3'), { minHeight: TILE_SIZE }]}>
          <View style={theme.style('flex-1')}>
            <Text
              textWithoutTranslation={title}
              type="callout-1"
              numberOfLines={2}
              accessibilityRole="header"
            />
            {!!subtitle && <Text textWithoutTranslation={subtitle} type="body-4" tone="muted" />}
          </View>
          {isLoading ? (
            <ActivityIndicator color={theme.primary} aria-label={t(planningTexts.LegIsUpdating)} />
          ) : (
            fare && <Text textWithoutTranslation={fare} type="callout-1" style={theme.style('self-start')} />
          )}
        </View>
        {children}
      </View>
    </View>
  );
}

export interface LegLink {
  textKey: AnyTextKey;
  /**
   * Serves as the React key and the event name too, so it must differ between the links of one
   * leg.
   */
  testID: string;
  onPress(): void;
}

/** What can be done with a leg. */
export function LegLinks({
  links,
  isDisabled,
}: {
  /**
   * `false` lets a caller write `condition && link` in the list; such an entry draws nothing.
   */
  links: readonly (LegLink | false)[];
  isDisabled: boolean;
}) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row flex-wrap gap-2')}>
      {links.map(
        link =>
          link && (
            <Pressable
              key={link.testID}
              testID={link.testID}
              eventName={link.testID}
              accessibilityRole="button"
              disabled={isDisabled}
              hitSlop={6}
              onPress={link.onPress}
              style={theme.style(
                'min-h-9 justify-center px-3.5 rounded-full bg-fill',
                isDisabled && 'opacity-50',
              )}
            >
              <Text textKey={link.textKey} type="body-5" />
            </Pressable>
          ),
      )}
    </View>
  );
}

/** Joins what is known into one line: "8 min · 600 m". */
export const dotted = (...parts: (string | false | undefined)[]) => parts.filter(Boolean).join(' · ');
