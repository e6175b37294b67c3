import { type ReactNode, useRef } from 'react';
import { FlatList } from 'react-native';
import { DropdownCard } from '@/design/lists/DropdownCard';
import { useTheme } from '@/design/theme/theme';

const SCROLL_AFTER_MS = 300;
/** How far down an opened question stands. */
const VIEW_POSITION = 0.2;

export interface Question {
  id: string;
  title: string;
  answer: ReactNode;
}

interface QuestionListProps {
  questions: readonly Question[];
  /** Names the cards and their presses. */
  name: string;
  /** The question that is open at first. */
  firstOpen?: string;
}

/** Questions that open on demand, each by itself. An opened one is brought into view. */
export function QuestionList({ questions, name, firstOpen }: QuestionListProps) {
  const theme = useTheme();
  const list = useRef<FlatList<Question>>(null);
  const opened = useRef(new Set([firstOpen]));
  const toggle = (id: string, index: number) => {
    if (opened.current.delete(id)) return;
    opened.current.add(id);
    setTimeout(
      () => list.current?.scrollToIndex({ index, viewPosition: VIEW_POSITION, animated: true }),
      SCROLL_AFTER_MS,
    );
  };
  return (
    <FlatList
      ref={list}
      data={questions}
      keyExtractor={({ id }) => id}
      contentContainerStyle={theme.style('gap-3 p-4')}
      onScrollToIndexFailed={({ averageItemLength, index }) => {
        list.current?.scrollToOffset({ offset: averageItemLength * index, animated: true });
      }}
      renderItem={({ item: { id, title, answer }, index }) => (
        <DropdownCard
          testID={`${name}_${id}`}
          eventName={name}
          eventProps={{ id }}
          title={title}
          initialState={id === firstOpen}
          enableAnimation
          onToggle={() => toggle(id, index)}
        >
          {answer}
        </DropdownCard>
      )}
    />
  );
}
