/*
 * Lays out the safety tools and rearranges them while an SOS counts down. Two switches decide what
 * shows: the design, given by the parent, and the SOS stage, read from the store. During the
 * countdown the sections that would lead the rider elsewhere give way to the subject of the SOS
 * and a warning about misuse. The parent keeps control of audio recording and passes its handler
 * down.
 */
import { View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { openSafetyVideos } from '../open-safety-setup';
import { PointersView } from '../parts/PointersView';
import { type SafetyActionRowProps, SafetyActionRows } from '../parts/SafetyActionRow';
import { SafetyCard } from '../parts/SafetyCard';
import type { ToolIcon } from '../parts/ToolCenterCard';
import { reportSafetyIssue } from '../report-safety-issue';
import { safetyTexts as texts } from '../safety-texts';
import { LiveLocationSection } from '../sharing/views/LiveLocationSection';
import { type SosRide, selectSosStage } from '../sos/sos-slice';
import { toolIcons } from '../tool-icons';
import { AlertedTeam } from './AlertedTeam';
import { SOSBodyView, SOSInfoView } from './SOSBodyView';
import { SOSButtonView } from './SOSButtonView';
import { SOSToolsSection } from './SOSToolsSection';
import { SosSubject } from './SosSubject';

export interface DesignProps {
  ride: SosRide;
  isNewDesign: boolean;
  onRecordAudioClick(): void;
}

function WarningView() {
  const theme = useTheme();
  return (
    <View style={theme.style('p-4 rounded-2xl border border-line bg-surface')}>
      <PointersView
        pointerIcon="alert"
        pointerColor={theme.danger}
        descriptionTextKey={texts.SOSfeaturewillbedisabledifmisusedthrice}
      />
    </View>
  );
}

/**
 * The report row needs a ride to report on, so without an id only the helplines and the safety
 * videos remain.
 */
function MoreServicesSection({ rideId }: { rideId?: string }) {
  // One id serves as both the test id and the id in the analytics event, so renaming it changes
  // both.
  const row = (
    serviceId: string,
    titleTextKey: SafetyActionRowProps['titleTextKey'],
    icon: ToolIcon,
    onPress: () => void,
  ) => ({
    testID: serviceId,
    eventName: 'more_services_item',
    eventProps: { serviceId },
    titleTextKey,
    onPress,
    icon: <LineIcon name={icon} size={20} />,
  });
  // Built on every render but put in the list below only when there is a ride id.
  const report = row('safety_report_issue', texts.ReportSafetyIssue, toolIcons.document, () =>
    reportSafetyIssue(rideId),
  );
  return (
    <SafetyCard titleKey={texts.MoreServices}>
      <SafetyActionRows
        rows={[
          ...(rideId ? [report] : []),
          row('emergency_helpline_numbers_pressed', texts.EmergencyHelplineNumbers, 'phone', () =>
            navigate('emergencyHelplines'),
          ),
          row('learn_safety_pressed', texts.LearnAboutSafety, toolIcons.play, openSafetyVideos),
        ]}
      />
    </SafetyCard>
  );
}

/** The tools before an SOS, and its countdown. */
export function InitialSOSView({
  ride,
  reportedRideId,
  isNewDesign,
  onRecordAudioClick,
}: DesignProps & { reportedRideId?: string }) {
  // This switch hides the SOS button only while nothing is counting. If it is turned off during a
  // countdown, the button view stays until the stage changes.
  const { enableSos } = useAppSelector(selectAppConfig).sosConfig;
  const isCounting = useAppSelector(selectSosStage) === 'Activating';
  // The old design keeps its body in both stages. The new one swaps its tools for a card with the
  // SOS details, where the emergency contact can't be edited while the seconds run. Live location
  // and the warning take turns in the same place in both designs.
  return (
    <>
      {!isCounting && <AlertedTeam />}
      {(enableSos || isCounting) && <SOSButtonView ride={ride} />}
      {isCounting && <SosSubject />}
      {!isNewDesign && <SOSBodyView ride={ride} />}
      {isNewDesign && !isCounting && (
        <SOSToolsSection design="sheets" ride={ride} onRecordAudioClick={onRecordAudioClick} />
      )}
      {isNewDesign && isCounting && (
        <SafetyCard>
          <SOSInfoView ride={ride} isEmergencyContactEditable={false} />
        </SafetyCard>
      )}
      {isCounting ? <WarningView /> : <LiveLocationSection />}
      {isNewDesign && !isCounting && <MoreServicesSection rideId={reportedRideId} />}
    </>
  );
}
