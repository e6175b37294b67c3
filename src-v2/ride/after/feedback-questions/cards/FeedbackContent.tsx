/*
 * Turns the view model of one feedback slot into what the slot draws. An acknowledgement comes
 * first, then a question, and with neither nothing is drawn. A question's type leads through
 * cardOfType to a card kind, and the kind picks the component that goes inside the shared FlatCard
 * frame. The whole asked object is spread into that component, so the draft and the callbacks
 * reach it as props and no state is kept here.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { cardOfType } from '../choose-question';
import type { Acknowledgement } from '../questions-slice';
import type { AskedQuestion, FeedbackViewModel } from '../use-feedback';
import { AcknowledgementClose, DropIn, FlatCard } from './card-pieces';
import { PillsCard, StarsCard } from './choice-cards';
import { EmojiScaleCard } from './EmojiScaleCard';
import { InputCard } from './InputCard';
import { ScaleCard } from './ScaleCard';

/**
 * The keys are the kinds that cardOfType yields, so a kind added there needs an entry here. SCALE,
 * for example, gives 'scale' and so ScaleCard.
 */
const cards = {
  pills: PillsCard,
  faces: EmojiScaleCard,
  stars: StarsCard,
  scale: ScaleCard,
  input: InputCard,
};

function QuestionCard(asked: AskedQuestion) {
  const { question, placement } = asked;
  const kind = cardOfType[question.questionType];
  // IMAGE_UPLOAD and AUDIO have no kind, so they end here before cards is indexed.
  if (!kind) return null;
  const Card = cards[kind];
  const card = (
    <FlatCard placement={placement} testID={`ride_feedback_${kind}_card`}>
      <Card {...asked} />
    </FlatCard>
  );
  return kind === 'stars' || kind === 'faces' ? <DropIn>{card}</DropIn> : card;
}

function Thanks({ text, iconUrl, placement, onClose }: Acknowledgement & { onClose(): void }) {
  const theme = useTheme();
  return (
    <FlatCard placement={placement} testID="ride_feedback_thanks">
      <View aria-live="polite" style={theme.style('flex-row items-center gap-3')}>
        <View
          aria-hidden
          style={theme.style('w-10 h-10 items-center justify-center rounded-full bg-successSoft')}
        >
          {iconUrl ? (
            <Image image={iconUrl} resizeMode="contain" style={theme.style('w-10 h-10')} />
          ) : (
            <LineIcon name="check" color={theme.success} />
          )}
        </View>
        <Text textWithoutTranslation={text} type="subhead-3" style={theme.style('flex-1')} />
        <AcknowledgementClose onPress={onClose} />
      </View>
    </FlatCard>
  );
}

/** A slot's question on the card that suits it, or the thanks for an answer, or nothing. */
export function FeedbackContent({
  vm: { asked, acknowledgement, onDismissAcknowledgement },
}: {
  vm: FeedbackViewModel;
}) {
  if (acknowledgement) return <Thanks {...acknowledgement} onClose={onDismissAcknowledgement} />;
  // The key remounts the card when the question changes, so entrance animations, the measured
  // width of a scale and the text of an input start afresh.
  return asked ? <QuestionCard key={asked.question.questionId} {...asked} /> : null;
}
