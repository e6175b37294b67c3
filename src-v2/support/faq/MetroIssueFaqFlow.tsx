/*
 * Loads the messages of the topic passed in as SelectedOption and shows each as a card that opens
 * on demand. The support language goes into the same request, LoadedContent receives the state of
 * the query, and its child runs with the messages to build the titles and answers.
 */
import type { ScreenProps } from '@/app/routes/screen-params';
import { useAppSelector } from '@/app/store/hooks';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { defineTexts } from '@/i18n/define-texts';
import { BotMessage } from '../bot/BotMessage';
import { splitBotHtml, withoutDrawings } from '../bot/bot-html';
import { useIssueOptionGetQuery } from '../issues/issue-endpoints';
import { selectSupportLanguage } from '../issues/issue-language';
import { QuestionList } from './QuestionList';

const texts = defineTexts({
  FrequentlyAskedQuestions: 'Frequently asked questions',
  NoQuestionsYet: 'There are no questions here yet',
});

/** Stands over an answer that has no question. */
const firstLineOf = (message: string) =>
  splitBotHtml(withoutDrawings(message))[0]
    ?.texts.map(({ text }) => text)
    .join('') ?? '';

/** The questions and answers of one topic, whichever it is. */
export function MetroIssueFaqFlow({ SelectedOption }: ScreenProps<'metroIssueFaqScreen'>) {
  // The language is part of the query's arguments, so a change of it asks for the messages under
  // another cache entry.
  const language = useAppSelector(selectSupportLanguage);
  // Only the messages are passed on as data, and they stay undefined until there is an answer. A
  // missing or empty messageTitle falls back to the first line of the message, which is an empty
  // string if the message yields no blocks.
  const { data, ...query } = useIssueOptionGetQuery({ categoryId: SelectedOption, language });
  return (
    <Screen
      testID="faq-screen"
      titleKey={texts.FrequentlyAskedQuestions}
      background="page"
      scrolls={false}
      isPadded={false}
    >
      <LoadedContent
        query={{ ...query, data: data?.messages }}
        empty={{ icon: 'info', titleKey: texts.NoQuestionsYet }}
      >
        {messages => (
          <QuestionList
            name="issue_faq"
            firstOpen={messages[0]?.id}
            questions={messages.map(({ id, messageTitle, message }) => ({
              id,
              title: messageTitle || firstLineOf(message),
              answer: <BotMessage text={message} />,
            }))}
          />
        )}
      </LoadedContent>
    </Screen>
  );
}
