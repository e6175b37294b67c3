/*
 * Draws one stop of a ticket: a ring on a narrow rail at the left, the stop's texts at the right,
 * and the coloured line that runs on to the next stop. Cards are meant to be stacked without a
 * gap, since each line reaches over the lower edge of its own card to the ring of the next. A line
 * with a name becomes a broad strip that measures itself in order to fit the turned label.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { twoDigits } from '@/app/time/date-texts';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { readableOn } from '@/design/tokens/readable-on';
import type { TextKey } from '@/i18n/english';
import { getMetroLineTranslationArg } from '../../modes/line-names';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { TransformedText } from './TransformedText';

interface PlaceCardProps {
  type: 'Source' | 'Switch' | 'Destination';
  title: string;
  regionalTitle?: string;
  /**
   * Only undefined leaves the gate or the platform out; a 0 would be shown.
   */
  gateNo?: number;
  platformNo?: number;
  /** The colour of the line that leaves from here; none at the destination. */
  lineColor?: string;
  /** The line's name, given where the rider must tell two lines apart. */
  lineName?: string;
  /** What to do here. */
  children?: ReactNode;
}

/**
 * A small label above its value. With isAtEnd both align to the right, for a figure that closes a
 * row.
 */
export function Figure({
  labelKey,
  value,
  isAtEnd,
}: {
  labelKey: TextKey;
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

/**
 * As wide as the rail and the ring, whose 3.5 steps of 4 points also make 14.
 */
const STRIP = 14;

/** The line from one stop to the next. One with a name is broad enough to carry it. */
function LineStrip({ color, name }: { color: string; name?: string }) {
  const theme = useTheme();
  // The strip's height is known only after layout, so the label starts with a length of 0 and gets
  // the real one from onLayout. As the text is turned by 90 degrees, that height serves as its
  // width.
  const [length, setLength] = useState(0);
  // The next ring sits 20 points below the top of its card, and this line hangs over by the same
  // 20, so it touches the ring. The named strip hangs over by 18 and starts 2 lower, which leaves
  // a gap of 2 at both ends.
  if (!name) return <View style={[theme.style('flex-1 w-1 -mb-5'), { backgroundColor: color }]} />;
  return (
    <View
      onLayout={({ nativeEvent }) => setLength(nativeEvent.layout.height)}
      style={[theme.style('flex-1 mt-0.5 -mb-4.5 rounded-full'), { width: STRIP, backgroundColor: color }]}
    >
      <TransformedText
        textKey={texts.LineName}
        args={[getMetroLineTranslationArg(name)]}
        width={length}
        height={STRIP}
        color={readableOn(color)}
      />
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
  lineName,
  children,
}: PlaceCardProps) {
  // A missing lineColor marks the end of the chain: no line, no padding below, and a ring in the
  // text colour.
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
        {lineColor && <LineStrip color={lineColor} name={lineName} />}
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
