/*
 * Shows the fixed business questions as cards that open on demand. The screen turns each title
 * into finished text, because QuestionList takes plain strings, and Answer builds the body from
 * whichever optional parts an item carries. Scrolling and padding are switched off on the screen
 * since QuestionList brings its own FlatList and padding.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { BulletPoint } from '@/design/lists/BulletPoint';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { openHelp } from '../open-help';
import { type BusinessFaqItem, businessQuestions, businessFaqTexts as texts } from './business-questions';
import { QuestionList } from './QuestionList';

/**
 * Bullets are translated here because BulletPoint gets finished strings, whereas Text takes the
 * key. Question 2 shows description, bullets and a further text; question 4 shows its description
 * and the agent button.
 */
function Answer({ id, description, bulletPoints, nextDescription, hasAgent }: BusinessFaqItem) {
  const t = useTranslate();
  return (
    <View style={{ gap: 12 }}>
      <Text textKey={description} type="body" />
      {bulletPoints && <BulletPoint items={bulletPoints.map(point => t(point))} />}
      {nextDescription && <Text textKey={nextDescription} type="body" />}
      {hasAgent && (
        <Button
          textKey={texts.ChatWithAnAgent}
          testID={`chat-agent-${id}`}
          eventName="chat-agent"
          eventProps={{ id }}
          onPress={() => void openHelp({ from: 'chat' })}
        />
      )}
    </View>
  );
}

/** Questions about riding for work, with the way to an agent where an answer needs one. */
export function BusinessIssueFaqFlow() {
  // The list's firstOpen has to equal an id in businessQuestions, or no card starts open.
  const t = useTranslate();
  return (
    <Screen
      testID="business-faq-screen"
      titleKey={texts.BusinessFaqTitle}
      background="page"
      scrolls={false}
      isPadded={false}
    >
      <QuestionList
        name="business_issue_faq"
        firstOpen="1"
        questions={businessQuestions.map(question => ({
          id: question.id,
          title: t(question.title),
          answer: <Answer {...question} />,
        }))}
      />
    </Screen>
  );
}
