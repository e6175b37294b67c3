/*
 * Composes the completion screen from a moving background, a floating title, a highlight card and
 * the review card. The props for the header and the notice are split off, and the rest goes to the
 * review card whole, with four of its values also feeding the highlight. Going back, by the
 * header, the screen's back handling or the button under the card, runs the same callback.
 */
import { type ReactNode, useRef } from 'react';
import { ScrollView, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Screen } from '@/design/screen/Screen';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { feedbackTexts } from '../../feedback/feedback-texts';
import { FallbackHighlightCard, JourneyHighlightCard } from '../cards/highlight-cards';
import { completionTexts } from '../completion-texts';
import { ScreenHeader } from '../ScreenHeader';
import { titleTransform, useTiltReading } from '../tilt';
import { JourneyReviewCard, type JourneyReviewProps } from './JourneyReviewCard';
import { MotionBackground } from './MotionBackground';

interface JourneyCompleteProps extends JourneyReviewProps {
  /** Comes first, before any thanks. */
  notice: ReactNode;
  showTicketIcon: boolean;
  onShowTicket(): void;
  onGoBack(): void;
}

/** Savings up to this, in rupees or minutes, aren't mentioned. */
const SAVING_WORTH_TELLING = 10;

function FloatingTitle() {
  // Asks for a reading about every 16 ms, roughly one for each frame at 60 Hz.
  const qx = useTiltReading('qx', 16);
  // The transform moves just the drawn title, so tilting the phone doesn't shift the header's
  // layout.
  const floating = useAnimatedStyle(() => ({ transform: titleTransform(qx.get()) }));
  return (
    <Animated.View style={[tailwind.style('absolute top-5 left-16 right-16 items-center'), floating]}>
      <Text
        textKey={completionTexts.JourneyCompleteTitle}
        type="subhead-800"
        accessibilityRole="header"
        numberOfLines={1}
      />
    </Animated.View>
  );
}

export function JourneyCompleteUI({
  notice,
  showTicketIcon,
  onShowTicket,
  onGoBack,
  ...review
}: JourneyCompleteProps) {
  // Lets the review card's form scroll the page to its end when it is laid out, because the form
  // appears below the stars and could otherwise start out of view.
  const page = useRef<ScrollView>(null);
  const { primaryMode, timeSaved, costSaved, journeyModes } = review;
  // One saving above the limit is enough. With 12 minutes saved and -5 rupees the highlight card
  // is chosen, and it is given the negative amount too, so it has to deal with that itself.
  // Savings of exactly 10 get the fallback.
  const Highlight =
    Math.max(timeSaved, costSaved) > SAVING_WORTH_TELLING ? JourneyHighlightCard : FallbackHighlightCard;
  return (
    <Screen testID="journey-complete" header={null} scrolls={false} isPadded={false} onBack={onGoBack}>
      <MotionBackground />
      <View style={tailwind.style('px-4 pb-3')}>
        <FloatingTitle />
        <ScreenHeader onGoBack={onGoBack} onShowTicket={onShowTicket} showTicketIcon={showTicketIcon} />
      </View>
      <ScrollView
        ref={page}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={tailwind.style('gap-3 px-4')}
      >
        {notice}
        <Highlight
          mode={primaryMode}
          timeSaved={timeSaved}
          costSaved={costSaved}
          journeyModes={journeyModes}
        />
        <JourneyReviewCard {...review} onFormShown={() => page.current?.scrollToEnd()} />
        <Button
          type="clear"
          textKey={feedbackTexts.SkiptoHome}
          suffix={<LineIcon name="arrow-right" size={18} />}
          testID="skip-to-home-below-card"
          onPress={onGoBack}
        />
      </ScrollView>
    </Screen>
  );
}
