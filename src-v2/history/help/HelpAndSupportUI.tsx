/*
 * Lays out the help home from props alone; it fetches nothing and passes each press to a callback.
 * Sections group rows that share one look, from the last trip over the tickets to the topics and
 * questions. Only the last two wait for the query: they are rendered inside `LoadedContent`, while
 * the trip, the ticket rows and the chat button in the footer stand outside it. A single topic
 * list is split by `categoryType` into the two sections.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { IssueCategoryRes } from '@/api/entities/support/issue-categories';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { type Loadable, LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import { DeleteAccount } from '@/profile/leaving/DeleteAccount';
import { leavingTexts } from '@/profile/leaving/leaving-texts';
import { profileTexts } from '@/profile/profile-texts';
import { ticketListTexts } from '@/support/tickets/ticket-texts';
import { HelpRideCard } from './HelpRideCard';
import { helpHomeTexts as texts } from './home-texts';
import type { LastTrip } from './last-trip';
import { TopicIcon } from './TopicIcon';
import { getLocalIcon, topicIcons } from './topic-icons';

/**
 * Side of the box that `Row` reserves for its icon. Icons and pictures take the same size, so the
 * texts of all rows start at the same edge.
 */
const ICON_SIZE = 20;

/**
 * A row is labelled by `text` or by `textKey`. Topics bring their wording with the data and use
 * `text`, which is shown untranslated; the fixed rows use a key.
 */
interface RowProps {
  /**
   * Also sent as the `id` of the press event, so renaming it changes what is recorded as well as
   * what tests look for.
   */
  testID: string;
  icon: ReactNode;
  text?: string;
  textKey?: AnyTextKey;
  /**
   * Zero and undefined both leave the badge out.
   */
  count?: number;
  onPress(): void;
}

/**
 * The count is turned into a boolean before `&&`, because a bare 0 would be rendered itself, and
 * React Native refuses text outside a text component. The label may take two lines; the row has a
 * minimum height rather than a fixed one, so it grows with it.
 */
function Row({ testID, icon, text, textKey, count, onPress }: RowProps) {
  const theme = useTheme();
  return (
    <Pressable
      testID={testID}
      eventName="help-row"
      eventProps={{ id: testID }}
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => theme.style('flex-row items-center gap-4 px-4 min-h-14', pressed && 'bg-fill')}
    >
      <View style={{ width: ICON_SIZE, height: ICON_SIZE }}>{icon}</View>
      <Text
        textKey={textKey}
        textWithoutTranslation={text}
        type="subhead-2"
        numberOfLines={2}
        style={theme.style('flex-1 py-3')}
      />
      {!!count && (
        <View style={theme.style('min-w-6 h-6 px-2 items-center justify-center rounded-full bg-inverse')}>
          <Text textWithoutTranslation={count} type="body-7" tone="onInverse" />
        </View>
      )}
      <LineIcon name="chevron-right" size={20} color={theme.faint} />
    </Pressable>
  );
}

/**
 * Without a title only the box is drawn, as for the row below the last trip. The box clips its
 * content, else the background of a pressed first or last row would stick out of the rounded
 * corners.
 */
function Section({ titleKey, children }: { titleKey?: AnyTextKey; children: ReactNode }) {
  const theme = useTheme();
  return (
    <View style={theme.style('gap-2')}>
      {titleKey && (
        <Text textKey={titleKey} type="subhead-1" accessibilityRole="header" style={theme.style('px-1')} />
      )}
      <View style={theme.style('rounded-2xl bg-surface overflow-hidden')}>{children}</View>
    </View>
  );
}

/** The topic's own picture, named behind the first comma, else one of the app's icons. */
function CategoryIcon({ logoUrl, label }: IssueCategoryRes) {
  // 'one,two,three' gives 'two'. 'one' gives undefined and 'one,' an empty string; both lead to
  // the icon for the label, and a label without an icon gets `AppRelatedIcon`.
  const picture = logoUrl.split(',')[1];
  return picture ? (
    <Image image={picture} resizeMode="contain" style={{ width: ICON_SIZE, height: ICON_SIZE }} />
  ) : (
    <TopicIcon icon={getLocalIcon(label) ?? topicIcons.AppRelatedIcon} />
  );
}

interface HelpAndSupportUIProps {
  /**
   * Brings the state of loading along with the topics, which the flow has already filtered.
   */
  query: Loadable<readonly IssueCategoryRes[]>;
  /**
   * Kept apart from `lastTrip`, since a trip can exist that help doesn't offer, such as a journey
   * without a ticket. Then the card is missing, and the row below reads `MyRides` instead of
   * `OtherRides`.
   */
  hasTrips: boolean;
  /** The one that help offers first. */
  lastTrip?: LastTrip;
  activeCount: number;
  closedCount: number;
  /**
   * The row for business questions isn't one of the fetched topics, so filtering those doesn't
   * remove it; it needs this flag of its own.
   */
  hasBusinessQuestions: boolean;
  /**
   * Gets the whole trip with its tag, because the flow chooses the destination by it.
   */
  onReportTrip(trip: LastTrip): void;
  onOtherRides(): void;
  onTopic(category: IssueCategoryRes): void;
  onQuestions(category: IssueCategoryRes): void;
  onBusinessQuestions(): void;
  onActiveTickets(): void;
  onClosedTickets(): void;
  onChat(): void;
}

/**
 * `lastTrip` is taken out of the props so that the check for undefined still holds inside the
 * press callback; for a property of `props` TypeScript would forget it there. A topic whose
 * `categoryType` is neither 'Category' nor 'FAQ' appears in no section. The row that deletes the
 * account stands after the topics, inside `LoadedContent`, and so comes with them.
 */
export function HelpAndSupportUI({ query, lastTrip, ...props }: HelpAndSupportUIProps) {
  const theme = useTheme();
  return (
    <Screen
      testID="help-home"
      titleKey={profileTexts.HelpAndSupport}
      background="page"
      footer={
        <Button
          textKey={texts.ChatWithSupport}
          testID="chat-with-support"
          prefix={<LineIcon name="message" size={20} color={theme.onPrimary} />}
          onPress={props.onChat}
        />
      }
    >
      <View style={theme.style('gap-6')}>
        {props.hasTrips && (
          <View>
            {lastTrip && <HelpRideCard lastTrip={lastTrip} onPress={() => props.onReportTrip(lastTrip)} />}
            <Section>
              <Row
                testID="other-rides-row"
                icon={<LineIcon name="clock" size={ICON_SIZE} />}
                textKey={lastTrip ? texts.OtherRides : profileTexts.MyRides}
                onPress={props.onOtherRides}
              />
            </Section>
          </View>
        )}
        <Section titleKey={texts.YourSupportTickets}>
          <Row
            testID="active-tickets-row"
            icon={<LineIcon name="message" size={ICON_SIZE} />}
            textKey={ticketListTexts.ActiveTickets}
            count={props.activeCount}
            onPress={props.onActiveTickets}
          />
          <Row
            testID="closed-tickets-row"
            icon={<TopicIcon icon={topicIcons.HistoryIcon} />}
            textKey={ticketListTexts.ClosedTickets}
            onPress={props.onClosedTickets}
          />
        </Section>
        <LoadedContent query={query}>
          {categories => (
            <>
              <Section titleKey={texts.HelpTopics}>
                {categories
                  .filter(({ categoryType }) => categoryType === 'Category')
                  .map(category => (
                    <Row
                      key={category.issueCategoryId}
                      testID={`issue-category-${category.issueCategoryId}`}
                      icon={<CategoryIcon {...category} />}
                      text={category.category}
                      onPress={() => props.onTopic(category)}
                    />
                  ))}
                <DeleteAccount>
                  {open => (
                    <Row
                      testID="delete-account"
                      icon={<LineIcon name="trash" size={ICON_SIZE} color={theme.danger} />}
                      textKey={leavingTexts.DeleteAccount}
                      onPress={open}
                    />
                  )}
                </DeleteAccount>
              </Section>
              <Section titleKey={texts.HelpQuestions}>
                {categories
                  .filter(({ categoryType }) => categoryType === 'FAQ')
                  .map(category => (
                    <Row
                      key={category.issueCategoryId}
                      testID={`faq-category-${category.issueCategoryId}`}
                      icon={<CategoryIcon {...category} />}
                      text={category.category}
                      onPress={() => props.onQuestions(category)}
                    />
                  ))}
                {props.hasBusinessQuestions && (
                  <Row
                    testID="business-questions"
                    icon={<LineIcon name="briefcase" size={ICON_SIZE} />}
                    textKey={texts.BusinessQuestions}
                    onPress={props.onBusinessQuestions}
                  />
                )}
              </Section>
            </>
          )}
        </LoadedContent>
      </View>
    </Screen>
  );
}
