/*
 * Draws a row of pills that acts as a radio group. It keeps no state: a press only reports the
 * option through `onChoose`, and the pill turns dark once the parent passes that option back as
 * `chosen`. The pills follow the order of the keys in `options`.
 */
import { Pressable, Text, View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';

interface ChoicesProps<T extends string> {
  /** Each choice with the words that stand for it. */
  options: Readonly<Record<T, string>>;
  /**
   * Left out where nothing is chosen yet, as in a list of suggestions; then no pill is marked.
   */
  chosen?: T;
  onChoose: (option: T) => void;
}

/** One of several. */
export const Choices = <T extends string>({ options, chosen, onChoose }: ChoicesProps<T>) => (
  <View accessibilityRole="radiogroup" style={tailwind.style('flex-row flex-wrap gap-1.5')}>
    {(Object.entries(options) as [T, string][]).map(([option, label]) => {
      const isChosen = option === chosen;
      return (
        <Pressable
          key={option}
          testID={`panel-${option}`}
          accessibilityRole="radio"
          aria-checked={isChosen}
          onPress={() => onChoose(option)}
          style={tailwind.style(
            'px-3 py-1.5 rounded-full border',
            isChosen ? 'bg-neutral900 border-neutral900' : 'bg-white border-neutral400',
          )}
        >
          <Text style={tailwind.style('text-xs font-medium', isChosen ? 'text-white' : 'text-neutral900')}>
            {label}
          </Text>
        </Pressable>
      );
    })}
  </View>
);
