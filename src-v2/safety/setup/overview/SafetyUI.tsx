/*
 * Draws the overview of the safety setup in two forms, as one page or in two tabs, out of the same
 * parts. Rows for stages and for further measures report a press with their id through
 * onNavigateToStage, whereas the row for the safety tools navigates by itself. Progress and check
 * marks both come from setup.stageStatus, so they agree. The active tab isn't kept here but comes
 * in through the props.
 */
import { View } from 'react-native';
import { popTo } from '@/app/routes/navigate';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { introTexts } from '../../intro/intro-texts';
import { safetyTexts } from '../../safety-texts';
import { AlertIcon } from '../art/safety-icons';
import { setupTexts as texts } from '../setup-texts';
import type { SafetySetup } from '../use-safety-hook';
import { OverviewCarousel } from './carousels';
import { type SafetyMeasure, stageLooks } from './overview-items';
import { SafetyStageItem } from './SafetyStageItem';
import { type SetupTab, TabBar } from './TabBar';

export interface OverviewProps {
  setup: SafetySetup;
  moreSafetyMeasures: readonly SafetyMeasure[];
  /**
   * Called with the ids of measures as well as those of stages, so the handler has to know both.
   */
  onNavigateToStage(stageId: string): void;
}

/**
 * Shows how many stages are done, in words and as a bar: 2 of 5 fills 40% of it. The total must be
 * above zero, as the width is divided by it. The title changes only when both counts are equal.
 */
function Progress({
  completedStagesCount,
  totalStages,
}: {
  completedStagesCount: number;
  totalStages: number;
}) {
  const theme = useTheme();
  return (
    <View style={theme.style('gap-2 pb-1')}>
      <View style={theme.style('flex-row items-center gap-3')}>
        <Text
          textKey={completedStagesCount === totalStages ? texts.SafetySetupComplete : texts.FinishSafetySetup}
          type="subhead-1"
          accessibilityRole="header"
          style={theme.style('flex-1')}
        />
        <Text
          textKey={texts.SafetyStagesDone}
          args={[completedStagesCount, totalStages]}
          type="body-5"
          tone="muted"
        />
      </View>
      <View style={theme.style('h-1.5 rounded-full bg-line')}>
        <View
          style={[
            theme.style('h-full rounded-full bg-success'),
            { width: `${(100 * completedStagesCount) / totalStages}%` },
          ]}
        />
      </View>
    </View>
  );
}

/**
 * The rows are given to LoadedContent as a function, so the status of the stages isn't read until
 * it calls that function.
 */
function Stages({ setup, onNavigateToStage, urgesContacts }: OverviewProps & { urgesContacts?: boolean }) {
  const t = useTranslate();
  const { safetyStages, stageStatus } = setup;
  return (
    <LoadedContent query={setup.settingsQuery}>
      {() => (
        <View style={tailwind.style('gap-3')}>
          <Progress
            completedStagesCount={safetyStages.filter(id => stageStatus[id].isCompleted).length}
            totalStages={safetyStages.length}
          />
          {safetyStages.map(id => {
            // The name is a text key. It is translated here because SafetyStageItem shows its
            // title as it is given.
            const { name, isCompleted } = stageStatus[id];
            // Only unfinished trusted contacts are urged, and only in the tabbed overview, which
            // sets urgesContacts. The one flag drives both pulse and badge, so they go together
            // once the stage is completed. Leaving the setup tab unmounts the rows, so the pulse
            // plays again on return if contacts are still unfinished.
            const isUrgent = urgesContacts && id === 'trustedContacts' && !isCompleted;
            return (
              <SafetyStageItem
                key={id}
                title={t(name)}
                icon={stageLooks[id].icon}
                subtitleText={t(stageLooks[id].summary)}
                isCompleted={isCompleted}
                highlighted={isUrgent}
                showBadge={isUrgent}
                onPress={() => onNavigateToStage(id)}
              />
            );
          })}
        </View>
      )}
    </LoadedContent>
  );
}

/**
 * A measure has no completion here, so its row gets neither a badge nor a check mark and never
 * pulses.
 */
function Measures({ moreSafetyMeasures, onNavigateToStage }: OverviewProps) {
  const t = useTranslate();
  return (
    <View style={tailwind.style('gap-3')}>
      {moreSafetyMeasures.map(({ id, icon, name, summary }) => (
        <SafetyStageItem
          key={id}
          title={t(name)}
          icon={icon}
          subtitleText={t(summary)}
          onPress={() => onNavigateToStage(id)}
        />
      ))}
    </View>
  );
}

/**
 * Who has no ride, and no tab for safety in their city, finds the police, the siren and the SOS only here.
 */
function SafetyToolsItem() {
  const t = useTranslate();
  return (
    <SafetyStageItem
      title={t(safetyTexts.SafetyTools)}
      icon={AlertIcon}
      subtitleText={t(introTexts.SafetyIntroTools)}
      onPress={() => popTo('safetyTools', {})}
    />
  );
}

/** The classic overview: everything on one page. */
export const SafetyUI = (props: OverviewProps) => (
  <Screen testID="safety-setup" titleKey={texts.Safety} background="page">
    <View style={tailwind.style('gap-5')}>
      <SafetyToolsItem />
      <OverviewCarousel />
      <Stages {...props} />
      <Text
        textKey={texts.MoreSafetyMeasures}
        type="subhead-1"
        accessibilityRole="header"
        style={tailwind.style('-mb-2')}
      />
      <Measures {...props} />
    </View>
  </Screen>
);

/**
 * A press only calls onTabChange; the content changes when the new activeTab comes back in.
 * SafetyUIV2 takes these two out of its props and passes on the rest.
 */
interface TabsProps {
  activeTab: SetupTab;
  onTabChange(tab: SetupTab): void;
}

/** The newer overview, in two tabs. */
export const SafetyUIV2 = ({ activeTab, onTabChange, ...props }: OverviewProps & TabsProps) => (
  <Screen testID="safety-setup-v2" titleKey={texts.Safety} background="page">
    <View style={tailwind.style('grow gap-5')}>
      <SafetyToolsItem />
      <TabBar activeTab={activeTab} onTabChange={onTabChange} />
      {activeTab === 'setup' ? (
        <Stages {...props} urgesContacts />
      ) : (
        <>
          <OverviewCarousel />
          <Measures {...props} />
        </>
      )}
    </View>
  </Screen>
);
