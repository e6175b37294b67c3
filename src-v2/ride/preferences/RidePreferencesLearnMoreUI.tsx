/*
 * Shows a page of cards, one for each row from `useRidePreferences`, that unfold to explain a
 * preference. Those rows leave out what the rider may not change, so such a preference has no card
 * here either. The first card starts open. From then on each card keeps its own state, so opening
 * one does not close another.
 */
import { useState } from 'react';
import { View } from 'react-native';
import Animated, { FadeIn, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { goBack } from '@/app/routes/navigate';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { PreferenceExplanation } from './PreferenceExplanation';
import { type Preference, preferenceTexts } from './preference-table';
import { useRidePreferences } from './use-ride-preferences';

/**
 * Shared by the chevron's turn and the fade of the text, so that both take equally long.
 */
const OPENING_MS = 300;
/**
 * Used both as test id and as event name, so a new value changes the two together.
 */
const CLOSE_ID = 'ride_preferences_learn_more_close_button';

function PreferenceDetailCard({ preference, startsOpen }: { preference: Preference; startsOpen: boolean }) {
  const theme = useTheme();
  // `startsOpen` counts only when the card mounts. If another row becomes the first later, its
  // card stays as the rider left it.
  const [isOpen, setIsOpen] = useState(startsOpen);
  // The timing starts from the present angle, so a second press during the turn brings the chevron
  // back from where it is.
  const turned = useAnimatedStyle(() => ({
    transform: [{ rotate: withTiming(isOpen ? '180deg' : '0deg', { duration: OPENING_MS }) }],
  }));
  // The explanation is mounted only while the card is open. It fades in, but has no exit animation
  // and goes at once on closing.
  return (
    <View style={theme.style('rounded-3xl bg-surface')}>
      <Pressable
        testID={`preference_detail_${preference.id}`}
        eventName="preference_detail"
        eventProps={{ id: preference.id }}
        accessibilityRole="button"
        aria-expanded={isOpen}
        onPress={() => setIsOpen(!isOpen)}
        style={theme.style('flex-row items-center gap-3 p-4')}
      >
        <LineIcon name={preference.icon} />
        <Text textKey={preference.titleKey} type="callout" style={theme.style('flex-1')} />
        <Animated.View style={turned}>
          <LineIcon name="chevron-down" size={20} color={theme.muted} />
        </Animated.View>
      </Pressable>
      {isOpen && (
        <Animated.View entering={FadeIn.duration(OPENING_MS)} style={theme.style('px-4 pb-4')}>
          <PreferenceExplanation preference={preference} />
        </Animated.View>
      )}
    </View>
  );
}

/** Explains each ride preference. It changes none. */
export function RidePreferencesLearnMoreUI() {
  const t = useTranslate();
  const theme = useTheme();
  const { rows } = useRidePreferences();
  // The button holds just an icon, so the translated label is what gives it a name for screen
  // readers.
  const close = (
    <Pressable
      testID={CLOSE_ID}
      eventName={CLOSE_ID}
      accessibilityRole="button"
      accessibilityLabel={t('Close')}
      onPress={() => goBack()}
      style={theme.style('w-11 h-11 mx-4 my-2 rounded-full bg-surface items-center justify-center')}
    >
      <LineIcon name="close" size={20} />
    </Pressable>
  );
  return (
    <Screen header={close} background="page">
      <View style={theme.style('gap-3')}>
        <View style={theme.style('gap-1 pb-2')}>
          <Text textKey={preferenceTexts.RidePreferences} type="title" accessibilityRole="header" />
          <Text textKey={preferenceTexts.RidePreferencesSubtitle} type="body" tone="muted" />
        </View>
        {rows.map((row, index) => (
          <PreferenceDetailCard key={row.id} preference={row} startsOpen={index === 0} />
        ))}
      </View>
    </Screen>
  );
}
