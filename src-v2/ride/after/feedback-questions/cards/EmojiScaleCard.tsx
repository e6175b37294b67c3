/*
 * Asks a question as a row of faces of which the rider picks one. A tap goes out through
 * onSelectChoice and the pick is read back from the draft, so the card holds no selection itself.
 * An option with a picture shows it until picked, when a drawn face takes its place. The label of
 * the pick appears in a second row, split into the same equal shares so that it sits under its
 * face, and a text box follows if that option needs a comment.
 */
import { View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { needsComment } from '../answer-question';
import type { AskedQuestion } from '../use-feedback';
import { QuestionHead, SubmitButton } from './card-pieces';
import { FeedbackTextBox } from './InputCard';
import { DESIGN } from './question-look';
import { Avatar } from './question-pictures';

/** A label is centred under its face, and may be wider than the face's share of the track. */
const labelStyle = { position: 'absolute', width: 96, maxWidth: 96, textAlign: 'center' } as const;

/** From unhappy to delighted. */
const MOUTHS = [
  'M7.5 17q4.5-5 9 0',
  'M8.5 16q3.5-2.5 7 0',
  'M8.5 15h7',
  'M8.5 14.5q3.5 3 7 0',
  'M7.5 13.5h9q-.5 4.5-4.5 4.5t-4.5-4.5z',
];

/** The faces run evenly from the first to the last, however many choices there are. */
const mouthOf = (index: number, count: number) =>
  MOUTHS[count <= 1 ? 2 : Math.round((index * (MOUTHS.length - 1)) / (count - 1))];

/**
 * Draws two fixed eyes and the given mouth in one path, on a 24 by 24 grid that scales with the
 * size. A picked face is filled and has no outline; the others are outlines only.
 */
function Face({ mouth, isPicked }: { mouth?: string; isPicked: boolean }) {
  const ink = isPicked ? DESIGN.emojiPickedInk : DESIGN.emojiFaint;
  // Both sizes fit the button's fixed height, so picking a face doesn't move the row.
  const size = isPicked ? 44 : 30;
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
      <Circle
        cx={12}
        cy={12}
        r={11}
        fill={isPicked ? DESIGN.emojiPicked : 'none'}
        stroke={isPicked ? 'none' : ink}
        strokeWidth={1.5}
      />
      <Path
        d={`M8.5 8.7v1M15.5 8.7v1${mouth}`}
        stroke={ink}
        strokeWidth={1.6}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}

/**
 * The mouths depend on the number of options: two get the first and the last, three get the first,
 * middle and last (indexes 0, 2 and 4), and a single one gets the straight mouth.
 */
export function EmojiScaleCard(asked: AskedQuestion) {
  const theme = useTheme();
  const { question, draft, onSelectChoice } = asked;
  const { options = [] } = question;
  // Stays undefined until a choice is made, and then no key equals chosen?.key: no face is picked
  // and no label shows. Only the first match counts, so at most one option is marked.
  const chosen = options.find(({ key }) => draft.selectedKeys.includes(key));
  return (
    <>
      <QuestionHead asked={asked} Picture={Avatar} />
      <View style={theme.style('gap-1')}>
        <View
          accessibilityRole="radiogroup"
          style={theme.style('flex-row items-center rounded-full bg-page')}
        >
          {options.map(({ key, label, iconUrl }, index) => (
            <Pressable
              key={key}
              testID={`ride_feedback_emoji_${key}`}
              eventName="ride_feedback_option"
              accessibilityRole="radio"
              accessibilityLabel={label}
              aria-checked={key === chosen?.key}
              onPress={() => onSelectChoice(key)}
              style={theme.style('flex-1 h-14 items-center justify-center')}
            >
              {index > 0 && <View style={theme.style('absolute start-0 w-px h-4 bg-line')} />}
              {iconUrl && key !== chosen?.key ? (
                <Image aria-hidden image={iconUrl} resizeMode="contain" style={{ width: 30, height: 30 }} />
              ) : (
                <Face mouth={mouthOf(index, options.length)} isPicked={key === chosen?.key} />
              )}
            </Pressable>
          ))}
        </View>
        <View aria-hidden style={theme.style('flex-row h-5')}>
          {options.map(({ key, label }) => (
            <View key={key} style={theme.style('flex-1 items-center')}>
              {key === chosen?.key && (
                <Text textWithoutTranslation={label} type="body-1" numberOfLines={1} style={labelStyle} />
              )}
            </View>
          ))}
        </View>
      </View>
      {needsComment(question, draft) && <FeedbackTextBox {...asked} />}
      <SubmitButton {...asked} />
    </>
  );
}
