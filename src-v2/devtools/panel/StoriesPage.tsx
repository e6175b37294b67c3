import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import type { DevControls } from '../dev-controls';
import type { Story } from '../mock-backend/mock-feature';
import { Section } from './Section';

interface StoryRowProps {
  story: Story;
  isOpen: boolean;
  onPress: () => void;
}

const StoryRow = ({ story, isOpen, onPress }: StoryRowProps) => (
  <Pressable
    accessibilityRole="button"
    testID={`story-${story.id}`}
    onPress={onPress}
    style={tailwind.style(
      'flex-row items-center gap-3 -mx-2 px-2 py-2 rounded-xl',
      isOpen && 'bg-neutral200',
    )}
  >
    <View style={tailwind.style('flex-1')}>
      <Text style={tailwind.style('text-sm font-semibold text-neutral900')}>{story.title}</Text>
      {story.hint && <Text style={tailwind.style('text-xs font-regular text-neutral700')}>{story.hint}</Text>}
      {isOpen && (
        <Text style={tailwind.style('mt-1 text-xs font-azeretMono-regular text-neutral700')}>
          /?story={story.id}
        </Text>
      )}
    </View>
    <Text aria-hidden style={tailwind.style('text-base font-semibold text-neutral700')}>
      ›
    </Text>
  </Pressable>
);

/** "Try this": every feature's stories, each one press away. */
export function StoriesPage({ controls }: { controls: DevControls }) {
  const [openId, setOpenId] = useState<string>();
  const [problem, setProblem] = useState('');
  const open = (id: string) => {
    setOpenId(id);
    setProblem('');
    controls.openStory(id).catch(error => setProblem(String(error)));
  };

  return (
    <>
      <View style={tailwind.style('gap-1 p-4 mb-5 rounded-2xl bg-neutral900')}>
        <Text style={tailwind.style('text-sm font-bold text-white')}>
          Any number and the code 1234 sign in
        </Text>
        <Text style={tailwind.style('text-xs font-regular text-neutral200')}>
          Or press a story: it starts afresh, signs you in and takes you there.
        </Text>
      </View>
      {!!problem && (
        <Text
          accessibilityRole="alert"
          aria-live="assertive"
          style={tailwind.style('mb-4 text-xs font-medium text-red600')}
        >
          {problem}
        </Text>
      )}
      {controls
        .pages()
        .filter(({ stories }) => stories.length > 0)
        .map(({ subject, stories }) => (
          <Section key={subject} title={subject}>
            <View>
              {stories.map(story => (
                <StoryRow
                  key={story.id}
                  story={story}
                  isOpen={story.id === openId}
                  onPress={() => open(story.id)}
                />
              ))}
            </View>
          </Section>
        ))}
    </>
  );
}
