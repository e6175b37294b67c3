/*
 * Introduces a tier of women drivers and lets the rider continue with it at the fare shown. The
 * outer component reads the link from the app's config and wraps the three presses so that each is
 * logged before it acts. The inner card only draws and hands the presses back.
 */
import { View } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { openOutside } from '@/platform/links/incoming-links';

/**
 * `{0}` is filled from the button's `args`, here with the fare range, so a translation has to keep
 * it.
 */
const texts = defineTexts({
  TeshvaliOmrunTitle: 'Teshvali Omrun',
  AVelkaFoundationInitiative: 'A Velka Foundation initiative',
  TeshvaliOmrunEmpowersWomenDescription:
    'Teshvali Omrun trains women to drive autos and earn a living of their own. Your ride supports one of them.',
  ReadMore: 'Read more',
  ContinueWithAutoFare: 'Continue with Auto at {0}',
});

const CONTINUE_ID = 'teshvali_omrun_continue_with_auto';

interface TeshvaliOmrunPopupProps {
  /** As the tier's card shows it. */
  fareRangeText: string;
  /**
   * Continuing doesn't call `onClose` as well; taking the popup away is left to whoever shows it.
   */
  onContinue(): void;
  onClose(): void;
}

interface IntroCardProps extends Omit<TeshvaliOmrunPopupProps, 'onClose'> {
  /**
   * Without it the card leaves out the link, so no "Read more" appears that leads nowhere.
   */
  onReadMore?(): void;
}

function TeshvaliOmrunIntroCard({ fareRangeText, onReadMore, onContinue }: IntroCardProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[theme.style('gap-4 px-5 pt-6'), { paddingBottom: bottom }]}>
      <View style={theme.style('items-center')}>
        <Text textKey={texts.TeshvaliOmrunTitle} type="title-2" accessibilityRole="header" />
        <Text textKey={texts.AVelkaFoundationInitiative} type="body" tone="muted" />
      </View>
      <View aria-hidden style={theme.style('h-[162px] p-4 rounded-2xl bg-[#FDEEF4]')}>
        <DrawnPicture name="pinkAuto" />
      </View>
      <Text textKey={texts.TeshvaliOmrunEmpowersWomenDescription} type="body-2">
        {' '}
        {onReadMore && (
          <Text
            textKey={texts.ReadMore}
            type="callout-1"
            tone="info"
            accessibilityRole="link"
            onPress={onReadMore}
          />
        )}
      </Text>
      <Button
        textKey={texts.ContinueWithAutoFare}
        args={[fareRangeText]}
        testID={CONTINUE_ID}
        onPress={onContinue}
      />
    </View>
  );
}

/** Presents the tier of women drivers. */
export function TeshvaliOmrunPopup({ fareRangeText, onContinue, onClose }: TeshvaliOmrunPopupProps) {
  const { learnMoreUrl } = useAppSelector(selectAppConfig).uiConfig.teshvaliOmrunConfig;
  // Builds a press handler that logs and then acts, so the event is sent even if the action fails.
  // `READ_MORE` gives `TESHVALI_OMRUN_POPUP_READ_MORE_CLICK`; changing one of these words renames
  // the event. The action's result is dropped, which is why `readMore` has to catch its own
  // errors.
  const logged = (press: 'CLOSE' | 'READ_MORE' | 'CONTINUE', then: () => unknown) => () => {
    logEvent(`TESHVALI_OMRUN_POPUP_${press}_CLICK`, { fareRangeText });
    then();
  };
  // A page that fails to open is only logged, and the popup stays as it is.
  const readMore = () =>
    openOutside(learnMoreUrl).catch(error => logger.error('The page did not open:', error));
  return (
    <ShownSheet showCloseButton onClose={logged('CLOSE', onClose)}>
      <TeshvaliOmrunIntroCard
        fareRangeText={fareRangeText}
        onReadMore={learnMoreUrl ? logged('READ_MORE', readMore) : undefined}
        onContinue={logged('CONTINUE', onContinue)}
      />
    </ShownSheet>
  );
}
