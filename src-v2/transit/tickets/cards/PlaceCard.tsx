/*
 * Draws one stop of a ticket as a row, with a ring on the left and the stop's names, gate and
 * platform beside it, above whatever the caller passes as children. The line colour also decides
 * the layout: with it, a vertical bar and some padding are added, so that cards stacked on one
 * another join into a path that ends at the card without a colour.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { twoDigits } from '@/app/time/date-texts';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { ticketTexts as texts } from '../ticket-texts';

interface PlaceCardProps {
  /**
   * The value itself is the key of the small heading above the title, so a new kind of stop needs
   * a ticket text of the same name.
   */
  type: 'Source' | 'Switch' | 'Destination';
  title: string;
  regionalTitle?: string;
  /**
   * The card tests for undefined and not for truth, so a gate 0 is still drawn. The same holds for
   * the platform.
   */
  gateNo?: number;
  platformNo?: number;
  /** The colour of the line that leaves from here; none at the destination. */
  lineColor?: string;
  /** What to do here. */
  children?: ReactNode;
}

export function Figure({
  labelKey,
  value,
  isAtEnd,
}: {
  labelKey: TextKey;
  /**
   * Shown as it stands, so a number has to be formatted before it is passed in.
   */
  value: string;
  isAtEnd?: boolean;
}) {
  const theme = useTheme();
  return (
    <View style={theme.style(isAtEnd && 'items-end')}>
      <Text textKey={labelKey} type="body-6" tone="muted" />
      <Text textWithoutTranslation={value} type="callout" />
    </View>
  );
}

/** A stop on a ticket, with the line that leads on to the next. */
export function PlaceCard({
  type,
  title,
  regionalTitle,
  gateNo,
  platformNo,
  lineColor,
  children,
}: PlaceCardProps) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row gap-3')}>
      <View style={theme.style('w-3.5 items-center')}>
        <View
          style={[
            theme.style('mt-5 w-3.5 h-3.5 rounded-full bg-surface'),
            { borderWidth: 3.5, borderColor: lineColor ?? theme.text },
          ]}
        />
        {lineColor && <View style={[theme.style('flex-1 w-1 -mb-5'), { backgroundColor: lineColor }]} />}
      </View>
      <View style={theme.style('flex-1 gap-1', !!lineColor && 'pb-4')}>
        <View style={theme.style('flex-row gap-3')}>
          <View style={theme.style('flex-1')}>
            <Text textKey={texts[type]} type="body-6" tone="muted" />
            <Text textWithoutTranslation={title} type="callout" />
            {!!regionalTitle && <Text textWithoutTranslation={regionalTitle} type="body-4" tone="muted" />}
          </View>
          {gateNo !== undefined && <Figure labelKey={texts.GateNo} value={twoDigits(gateNo)} isAtEnd />}
          {platformNo !== undefined && (
            <Figure labelKey={texts.Platform} value={twoDigits(platformNo)} isAtEnd />
          )}
        </View>
        {children}
      </View>
    </View>
  );
}
