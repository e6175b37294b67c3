/*
 * Draws the buying sheet in two steps, both driven by one `choice` object. While `choice.step` is
 * 'day' the sheet lists start days for the pass held in that step; otherwise it lists the passes
 * from `query`. Continue on the first step calls `choice.chooseDay`, which changes the step and so
 * swaps the content. Confirming a day hands pass and day to `choice.handleConfirmValidity`. Each
 * step keeps its own pick in local state, which is lost when the step is swapped out.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { PassAPIEntity } from '@/api/entities/transit/passes';
import { Button } from '@/design/button/Button';
import type { Loadable } from '@/design/screen/LoadedContent';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { getTranslationString, useTranslate } from '@/i18n/translate';
import { OfferStrip } from '@/offers/strip/OfferStrip';
import { daysFromToday, endDateOf, formatPassDay, lastMidnightInIndia } from '../../passes/pass-dates';
import { toSpokenBodyText } from '../../passes/pass-display';
import { needsPhoto } from '../../passes/pass-rules';
import { passTexts as texts } from '../../passes/pass-texts';
import { lookOf, PassThumbnail } from '../card/pass-art';
import { PassOptions, PassPrice, SelectablePassCard } from './PassOptions';
import type { PassChoice } from './use-pass-choice';

/**
 * Uses the number of days ahead as an index into the two fixed texts and falls back to the counted
 * one. 0 gives Today, 1 gives OneDayFromToday, and 3 misses the array and gives XDaysFromToday
 * with 3 filled in.
 */
function startDayLabel(day: number) {
  const ahead = daysFromToday(day);
  // A negative index would also miss the array and end in the counted text, so past days leave
  // before the lookup.
  if (ahead < 0) return '';
  return getTranslationString([texts.Today, texts.OneDayFromToday][ahead] ?? texts.XDaysFromToday, [ahead]);
}

function SelectableDateCard({
  pass,
  day,
  ...card
}: {
  pass: PassAPIEntity;
  day: number;
  isSelected: boolean;
  testID: string;
  onPress(): void;
}) {
  const theme = useTheme();
  const t = useTranslate();
  // One string serves both the visible line and the spoken label, so the two can't drift apart.
  const period = t(texts.PassValidFromTo, [formatPassDay(day), formatPassDay(endDateOf(pass, day))]);
  return (
    <SelectablePassCard
      {...card}
      eventName="pass-start-day"
      accessibilityLabel={`${startDayLabel(day)}, ${period}`}
    >
      <View style={theme.style('flex-row flex-wrap items-center justify-between gap-x-3')}>
        <Text textWithoutTranslation={startDayLabel(day)} type="callout-1" />
        <Text textWithoutTranslation={period} type="body-4" tone="muted" />
      </View>
    </SelectablePassCard>
  );
}

/**
 * The button offers to continue when the pass needs a photo, because paying then comes after the
 * photo, and otherwise names the amount to pay.
 */
function StartDayChoice({ pass, choice }: { pass: PassAPIEntity; choice: PassChoice }) {
  const theme = useTheme();
  const t = useTranslate();
  const [picked, setPicked] = useState<number>();
  // The rider's tap wins, then the first offered day. With no days on offer the last fallback
  // still gives the confirm button a number to send.
  const startDate = picked ?? choice.startDays[0] ?? lastMidnightInIndia();
  return (
    <SheetFrame titleKey={texts.WhenShouldPassStart} testID="pass-start-days">
      <View style={theme.style('flex-row items-center gap-3')}>
        <PassThumbnail look={lookOf(pass)} />
        <Text textWithoutTranslation={pass.name ?? pass.code} type="callout" style={theme.style('flex-1')} />
        <PassPrice pass={pass} />
      </View>
      <OfferStrip offer={pass.offer} toSpoken={toSpokenBodyText} />
      <View role="radiogroup" aria-label={t(texts.WhenShouldPassStart)} style={theme.style('gap-2.5')}>
        {choice.startDays.map((day, index) => (
          <SelectableDateCard
            key={day}
            pass={pass}
            day={day}
            testID={`pass-start-day-${index}`}
            isSelected={day === startDate}
            onPress={() => setPicked(day)}
          />
        ))}
      </View>
      <Button
        textKey={needsPhoto(pass) ? texts.PassContinue : texts.PassPayAmount}
        args={[amountText(pass.amount)]}
        testID="pass-confirm-validity"
        isLoading={choice.isBuying}
        onPress={() => choice.handleConfirmValidity(pass, startDate)}
      />
    </SheetFrame>
  );
}

interface OptionsSheetProps {
  choice: PassChoice;
  query: Loadable<readonly PassAPIEntity[]>;
}

function KindChoice({ choice, query }: OptionsSheetProps) {
  const [picked, setPicked] = useState<PassAPIEntity>();
  // The first pass counts as chosen until the rider taps another. While nothing has loaded this is
  // undefined, and the Continue button stays away.
  const selectedPass = picked ?? query.data?.[0];
  return (
    <SheetFrame titleKey={texts.ChooseYourPass} testID="pass-options">
      <PassOptions query={query} selectedPass={selectedPass} onSelectPass={setPicked} />
      {selectedPass && (
        <Button
          textKey={texts.PassContinue}
          testID="pass-confirm"
          onPress={() => choice.chooseDay(selectedPass)}
        />
      )}
    </SheetFrame>
  );
}

/** Asks which pass, and from which day. */
export const BuyBussPassOptionsSheet = ({ choice, query }: OptionsSheetProps) => (
  <ShownSheet onClose={choice.onDismiss}>
    {choice.step?.is === 'day' ? (
      <StartDayChoice pass={choice.step.pass} choice={choice} />
    ) : (
      <KindChoice choice={choice} query={query} />
    )}
  </ShownSheet>
);
