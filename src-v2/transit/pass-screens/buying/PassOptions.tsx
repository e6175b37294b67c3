/*
 * Draws passes as a group of radio cards and reports taps through `onSelectPass`; the selection
 * itself lives with the caller. `SelectablePassCard` is the shared shell with the ring, the tick
 * and the touch area, and `PassOptions` fills it with a pass's art, texts and price.
 * `BuyBusPassCard` puts a headline above that list and the selected pass's offer below it.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, useDerivedValue, withTiming } from 'react-native-reanimated';
import type { PassAPIEntity } from '@/api/entities/transit/passes';
import { OpeningText } from '@/design/accessibility/OpeningText';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable, type PressableProps } from '@/design/press/pressables';
import { type Loadable, LoadedContent } from '@/design/screen/LoadedContent';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { OfferStrip } from '@/offers/strip/OfferStrip';
import {
  buildPassCardAccessibilityLabel,
  formatBenefitText,
  toSpokenBodyText,
} from '../../passes/pass-display';
import { passTexts as texts } from '../../passes/pass-texts';
import { lookOf, PASS_LOOKS, PassThumbnail } from '../card/pass-art';

/**
 * `style` is left out because the card fixes the look of its touch area, and `children` because
 * here they are the visible content under the Pressable, not inside it.
 */
interface SelectableCardProps extends Omit<PressableProps, 'style' | 'children'> {
  isSelected: boolean;
  children: ReactNode;
}

const SELECT_MS = 100;

/** One of several cards, of which the chosen one has a strong border and a tick. */
export function SelectablePassCard({ isSelected, children, ...rest }: SelectableCardProps) {
  const theme = useTheme();
  // Runs from 0 to 1 and drives both ring and tick, so they stay in step. A change of mind midway
  // starts from the value reached, not from an end.
  const progress = useDerivedValue(() => withTiming(isSelected ? 1 : 0, { duration: SELECT_MS }));
  const ring = useAnimatedStyle(() => ({ opacity: progress.get() }));
  // The tick grows from half size as it fades in: progress 0 gives scale 0.5, 0.5 gives 0.75 and 1
  // gives 1.
  const tick = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ scale: 0.5 + progress.get() / 2 }],
  }));
  // The content is hidden from screen readers and lies under the Pressable, so callers must pass
  // an `accessibilityLabel`, and nothing within `children` can be tapped by itself. In the
  // Pressable, `rest` is spread after the role and the checked state and can override them, but
  // the style comes last and can't be replaced.
  return (
    <View style={theme.style('p-3.5 rounded-[20px] border border-line bg-surface')}>
      <View aria-hidden>{children}</View>
      {/* A ring over the border, so that the content stands still. */}
      <Animated.View
        style={[theme.style('absolute -inset-px rounded-[20px] border-2 border-primary'), ring]}
      />
      <Animated.View
        style={[
          theme.style(
            'absolute -top-2 -right-1.5 w-6 h-6 items-center justify-center rounded-full bg-primary',
          ),
          tick,
        ]}
      >
        <LineIcon name="check" size={14} strokeWidth={3} color={theme.onPrimary} />
      </Animated.View>
      {/* Covers the content, since its label says the price in words that sound right. */}
      <Pressable
        accessibilityRole="radio"
        aria-checked={isSelected}
        {...rest}
        eventName={rest.eventName ?? rest.testID}
        style={theme.style('absolute inset-0 rounded-[20px]')}
      />
    </View>
  );
}

/**
 * A missing original amount counts as 0, so no struck-out price appears. With amount 500 and
 * original 600 both are shown; with 500 and 500 only the one.
 */
export function PassPrice({ pass: { amount, originalAmount = 0 } }: { pass: PassAPIEntity }) {
  const theme = useTheme();
  return (
    <View style={theme.style('items-end')}>
      <Text textWithoutTranslation={amountText(amount)} type="subhead-700" />
      {originalAmount > amount && (
        <Text
          textWithoutTranslation={amountText(originalAmount)}
          type="body-6"
          tone="muted"
          style={{ textDecorationLine: 'line-through' }}
        />
      )}
    </View>
  );
}

interface PassOptionsProps {
  query: Loadable<readonly PassAPIEntity[]>;
  selectedPass?: PassAPIEntity;
  onSelectPass(pass: PassAPIEntity): void;
}

/** The passes on sale, to pick one. */
export function PassOptions({ query, selectedPass, onSelectPass }: PassOptionsProps) {
  const theme = useTheme();
  const t = useTranslate();
  // A plain function that returns an element, not a component: a component defined in here would
  // be a new type on each render and its cards would remount, losing their animation. Selection is
  // compared by id, so a freshly loaded copy of the same pass still shows as chosen. The
  // description uses `||`, so an empty one gives way to the validity text just as a missing one
  // does.
  const option = (pass: PassAPIEntity) => (
    <SelectablePassCard
      key={pass.id}
      testID={`pass-option-${pass.code}`}
      eventName="pass-select"
      eventProps={{ passId: pass.id, passName: pass.name }}
      accessibilityLabel={buildPassCardAccessibilityLabel(pass)}
      accessibilityHint={t(texts.DoubleTapToSelectPass)}
      isSelected={pass.id === selectedPass?.id}
      onPress={() => onSelectPass(pass)}
    >
      <View style={theme.style('flex-row items-center gap-3')}>
        <PassThumbnail look={lookOf(pass)} />
        <View style={theme.style('flex-1')}>
          <Text textWithoutTranslation={pass.name ?? pass.code} type="callout" numberOfLines={2} />
          <Text
            textWithoutTranslation={pass.description || t(texts.DaysValidity, [pass.maxDays ?? ''])}
            type="body-4"
            tone="muted"
            numberOfLines={2}
          />
        </View>
        <PassPrice pass={pass} />
      </View>
      <Text
        textWithoutTranslation={formatBenefitText(pass.benefitDescription)}
        type="body-6"
        tone="muted"
        style={theme.style('mt-2.5')}
      />
    </SelectablePassCard>
  );
  // The radiogroup role joins the cards, which have the radio role, into one named set for screen
  // readers.
  return (
    <LoadedContent
      query={query}
      empty={{ icon: 'pass', titleKey: texts.NoPassesOnSale, descriptionKey: texts.NoPassesOnSaleDetail }}
    >
      {passes => (
        <View role="radiogroup" aria-label={t(texts.ChooseYourPass)} style={theme.style('gap-3')}>
          {passes.map(option)}
        </View>
      )}
    </LoadedContent>
  );
}

/** What the passes tab shows to a rider without a pass. */
export function BuyBusPassCard(props: PassOptionsProps) {
  // The two tilted cards at the top are decoration and hidden from screen readers; the negative
  // start margin slides the second 36 over the first. The offer strip follows `selectedPass`, so
  // it gets no offer until a pass is selected.
  const theme = useTheme();
  return (
    <View testID="buy-bus-pass" style={theme.style('grow gap-4')}>
      <View style={theme.style('gap-1.5 p-5 rounded-3xl bg-inverse')}>
        <View aria-hidden style={theme.style('flex-row justify-center py-3')}>
          <PassThumbnail look={PASS_LOOKS.diamond} width={124} style={{ transform: [{ rotate: '-8deg' }] }} />
          <PassThumbnail
            look={PASS_LOOKS.gold}
            width={124}
            style={{ marginStart: -36, marginTop: 8, transform: [{ rotate: '7deg' }] }}
          />
        </View>
        <OpeningText
          textKey={texts.BusPassHeadline}
          type="title-2"
          tone="onInverse"
          accessibilityRole="header"
        />
        <Text textKey={texts.BusPassPitch} type="body-3" tone="onInverse" />
      </View>
      <PassOptions {...props} />
      <OfferStrip offer={props.selectedPass?.offer} toSpoken={toSpokenBodyText} />
    </View>
  );
}
