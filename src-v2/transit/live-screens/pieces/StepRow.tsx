/*
 * Lays out one step of a journey: its icon tile, a heading, a line of detail and whatever the
 * caller puts at the end. The words come from step-words and the tile from status-look, so this
 * component decides only size and what screen readers announce.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { OverviewUITransitType } from '../../live/engine/props/overview-props';
import { popupTexts } from '../popups/popup-texts';
import { StatusTile } from './status-look';
import { countsMetres, getTransitDesc, getTransitHeading } from './step-words';

interface StepRowProps {
  step: OverviewUITransitType;
  /** The step that the rider is on is drawn larger, and screen readers say what changes about it. */
  isCurrent?: boolean;
  /** Tells the step's bus from others of its line. */
  busNumber?: string;
  testID?: string;
  trailing?: ReactNode;
}

export function StepRow({ step, isCurrent = false, busNumber, testID, trailing }: StepRowProps) {
  const theme = useTheme();
  const t = useTranslate();
  const [description, tone] = getTransitDesc(step);
  // Falsy unless the step is a bus with a known number, and filtered out of the line below.
  const bus = step.type === 'BUS' && busNumber && t(popupTexts.NamedBus, [busNumber]);
  // A separator appears only between two parts that exist. If both are empty, as for a
  // destination, the line isn't drawn.
  const line = [bus, description].filter(Boolean).join(' · ');
  // The icon column has the same width for both tile sizes, 44 and 34, so headings stay aligned
  // down a list. On the current step the heading is a polite live region, but the detail line
  // isn't while it counts metres, or a screen reader would speak at every change of distance.
  return (
    <View testID={testID} style={theme.style('flex-row items-center gap-3')}>
      <View style={theme.style('w-11 items-center')}>
        <StatusTile
          kind={step.type}
          state={step.state}
          transitMode={step.transitMode}
          size={isCurrent ? 44 : 34}
        />
      </View>
      <View style={theme.style('flex-1')}>
        <Text
          {...getTransitHeading(step)}
          type={isCurrent ? 'subhead-700' : 'body-1'}
          numberOfLines={2}
          aria-live={isCurrent ? 'polite' : undefined}
        />
        {!!line && (
          <Text
            textWithoutTranslation={line}
            type="body-4"
            tone={tone}
            aria-live={isCurrent && !countsMetres(step) ? 'polite' : undefined}
          />
        )}
      </View>
      {trailing}
    </View>
  );
}
