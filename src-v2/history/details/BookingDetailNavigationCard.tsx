/*
 * Draws the rows that lead on from a ride's details, such as the invoice, the insurance
 * certificate and help, all built from one pressable row. The card shows a spinner in a row whose
 * handler is still running; the list of issue categories uses the same row without one.
 */
import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { LineIcon } from '@/design/icons/LineIcon';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { IssueCategory } from '../entries/issue-rides';
import { pastRideTexts as texts } from './details-texts';

const RECEIPT = ['M6 3h12v18l-3-2-3 2-3-2-3 2V3z', 'M9.5 8h5M9.5 12h5'];

interface RowProps {
  icon: ComponentProps<typeof LineIcon>['name'];
  text: string;
  testID: string;
  /**
   * Only swaps the chevron for a spinner; it doesn't disable the row.
   */
  isBusy?: boolean;
  onPress(): void;
}

/**
 * `testID` is also the event name of the press, so renaming it changes both.
 */
export function NavigationRow({ icon, text, testID, isBusy, onPress }: RowProps) {
  const theme = useTheme();
  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="button"
      onPress={onPress}
      style={theme.style('flex-row items-center gap-3 min-h-13')}
    >
      <LineIcon name={icon} size={22} />
      <Text textWithoutTranslation={text} type="subhead-3" style={theme.style('flex-1')} />
      {isBusy ? (
        <ActivityIndicator color={theme.muted} />
      ) : (
        <LineIcon name="chevron-right" size={20} color={theme.faint} />
      )}
    </Pressable>
  );
}

/**
 * Returns bare rows without a view around them, so the spacing is up to the parent. The rows share
 * one `testID`; their keys need ids that differ between categories.
 */
export const IssueCategoryList = ({
  categories,
  onPress,
}: {
  categories: readonly IssueCategory[];
  onPress(category: IssueCategory): void;
}) =>
  categories.map(category => (
    <NavigationRow
      key={category.issueCategoryId}
      icon="message"
      text={category.category}
      testID="ride-issue-category"
      onPress={() => onPress(category)}
    />
  ));

interface NavigationCardProps {
  onInvoice?(): void;
  onInsurance?(): Promise<void>;
  /**
   * May finish at once. The card wraps it in an async function, so that `run` gets a promise
   * either way.
   */
  onHelp?(): Promise<void> | void;
}

/** The ways on from the details. Each shows only with its handler. */
export function BookingDetailNavigationCard({ onInvoice, onInsurance, onHelp }: NavigationCardProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { isRunning, run } = useOneAtATime();
  // Help has a runner apart from that of the insurance, so that a certificate being saved doesn't
  // put the spinner in the help row.
  const help = useOneAtATime();
  // This return has to stay below the hooks, which React needs to run in the same order on every
  // render.
  if (!(onInvoice || onInsurance || onHelp)) return null;
  return (
    <View style={theme.style('px-4 py-1 rounded-3xl bg-surface')}>
      {onInvoice && (
        <NavigationRow icon={RECEIPT} text={t(texts.ViewInvoice)} testID="open-invoice" onPress={onInvoice} />
      )}
      {onInsurance && (
        <NavigationRow
          icon="shield"
          text={t(texts.SaveInsuranceCertificate)}
          testID="save-insurance"
          isBusy={isRunning}
          onPress={() => run(onInsurance)}
        />
      )}
      {onHelp && (
        <NavigationRow
          icon="message"
          text={t(texts.GetHelpWithRide)}
          testID="ride-help"
          isBusy={help.isRunning}
          onPress={() => help.run(async () => onHelp())}
        />
      )}
    </View>
  );
}
