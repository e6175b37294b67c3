/*
 * Draws the bar on top of the safety screen and fits its title and buttons into the width there
 * is. The parent decides by props whether there is a way back, a title, and either the home's
 * buttons for language and setup or the one for reporting an issue. Where room is short, some
 * buttons show just an icon, and their text becomes the accessibility label so that a screen
 * reader still has words to say.
 */
import { useWindowDimensions, View } from 'react-native';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { selectLanguage } from '@/i18n/effective-language';
import { getLanguageDisplayName } from '@/i18n/languages';
import { selectOfferedLanguages } from '@/i18n/offered-languages';
import { useTranslate } from '@/i18n/translate';
import { openSafetySetup } from '../open-safety-setup';
import { reportSafetyIssue } from '../report-safety-issue';
import { safetyTexts as texts } from '../safety-texts';
import { selectEmergencySettings } from '../settings/saved-settings-slice';
import { toolIcons } from '../tool-icons';

/**
 * The `as const` keeps the literal types, so that the values still fit the button's props when
 * spread.
 */
const small = { type: 'secondary', size: 'md' } as const;
/** A narrower screen holds the title and one button with text. */
const ROOM_FOR_TWO_TEXTS = 360;
/**
 * Read through a hook, so turning the phone or resizing the window is followed. A width of 359 is
 * narrow, 360 is not.
 */
const useIsNarrow = () => useWindowDimensions().width < ROOM_FOR_TWO_TEXTS;

function HomeActions({ isNarrow }: { isNarrow: boolean }) {
  const t = useTranslate();
  const theme = useTheme();
  const language = useAppSelector(selectLanguage);
  // With a single language there is nothing to choose, and the button is left out.
  const canChooseLanguage = useAppSelector(state => selectOfferedLanguages(state).length > 1);
  // Missing contacts count only once there are emergency settings in the store. Before that an
  // empty list may just mean that nothing has been loaded, and the rider would be warned for no
  // reason.
  const needsSetup = useAppSelector(
    state => !!selectEmergencySettings(state) && selectEmergencyContacts(state).length === 0,
  );
  // If narrow, the globe replaces the language's name and its arrow, while setup keeps its text.
  // The warning about missing contacts is a border for the eye and a label of its own for screen
  // readers.
  return (
    <>
      {canChooseLanguage && (
        <Button
          testID="safety_language_selector"
          {...small}
          text={isNarrow ? undefined : getLanguageDisplayName(language)}
          accessibilityLabel={isNarrow ? getLanguageDisplayName(language) : undefined}
          prefix={isNarrow && <LineIcon name="globe" size={18} />}
          suffix={!isNarrow && <LineIcon name="chevron-down" size={14} />}
          onPress={() => navigate('appLanguageNavigation')}
        />
      )}
      <Button
        testID="safety_setup"
        {...small}
        textKey={texts.Setup}
        accessibilityLabel={needsSetup ? t(texts.SafetySetupNeeded) : undefined}
        prefix={<LineIcon name="sliders" size={16} />}
        style={needsSetup && { borderWidth: 2, borderColor: theme.danger }}
        onPress={() => openSafetySetup()}
      />
    </>
  );
}

interface SafetyToolsHeaderProps {
  rideId?: string;
  /** Shows language and setup, as the safety home does before an SOS. Else a way to report an issue. */
  isHome: boolean;
  /**
   * Off where the screen begins with a title of its own: that the SOS is active
   * is what the rider reads first.
   */
  hasTitle: boolean;
  /** Left out on the tab, which has no way back. */
  onBack?(): void;
}

/**
 * The rideId serves the report alone; with isHome it isn't used.
 */
export function SafetyToolsHeader({ rideId, isHome, hasTitle, onBack }: SafetyToolsHeaderProps) {
  const t = useTranslate();
  const theme = useTheme();
  const isNarrow = useIsNarrow();
  // The report button may keep its text on a narrow screen if no title competes with it. At a
  // width of 340 it is an icon beside a title, and has its text without one.
  const hasRoomForReport = !isNarrow || !hasTitle;
  // The growing box in the middle stays even when it has no title, because it pushes the buttons
  // to the far edge. A back button takes room as well, so with one the home's buttons use their
  // narrow form at any width.
  return (
    <View style={theme.style('flex-row items-center gap-2 px-4 py-2 min-h-14')}>
      {onBack && (
        <Button
          testID="safety_back"
          {...small}
          accessibilityLabel={t('Back')}
          prefix={<LineIcon name="arrow-left" size={20} />}
          onPress={onBack}
        />
      )}
      <View style={theme.style('flex-1')}>
        {hasTitle && (
          <Text
            textKey="SafetyTab"
            type={onBack ? 'title-3' : 'title'}
            numberOfLines={1}
            accessibilityRole="header"
          />
        )}
      </View>
      {isHome && <HomeActions isNarrow={isNarrow || !!onBack} />}
      {!isHome && (
        <Button
          testID="safety_report_issue"
          {...small}
          textKey={hasRoomForReport ? texts.ReportSafetyIssues : undefined}
          accessibilityLabel={hasRoomForReport ? undefined : t(texts.ReportSafetyIssues)}
          prefix={<LineIcon name={toolIcons.document} size={16} />}
          onPress={() => reportSafetyIssue(rideId)}
        />
      )}
    </View>
  );
}
