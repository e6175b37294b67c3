/*
 * Shows the safety tools as rows of cards. SOSToolsSection gathers facts from the store, the
 * config and the connection, and safetyToolsList turns them into the ids to offer; these are split
 * into rows, and each row looks up its cards' labels, icons and handlers in useTools. What a tool
 * does and when it is offered are thus kept apart. A row can also be used alone, with a list of
 * ids chosen by the caller.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectAppReadableName } from '@/config/selectors';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { microphoneIcon } from '@/design/voice/voice-icons';
import { ToolCenterCard } from '../parts/ToolCenterCard';
import { recordingTexts } from '../recording/recording-texts';
import { selectIsRecording } from '../recording/safety-recorder';
import { safetyTexts as texts } from '../safety-texts';
import { useIsSosCutOff } from '../sharing/position-news';
import { selectSafetyLine } from '../sos/dial';
import { startSiren, stopSiren } from '../sos/siren';
import { callSafetyTeam, selectIsPoliceDue, showCallingPolice } from '../sos/sos-commands';
import {
  getSirenPlaying,
  type SosRide,
  selectKaptureTicketId,
  selectSafetyFlow,
  selectSos,
} from '../sos/sos-slice';
import { toolIcons } from '../tool-icons';
import { inRowsOfTwo, type SafetyToolId, safetyToolsList, type ToolFacts } from './offered-tools';

interface ToolsProps {
  ride: SosRide;
  onRecordAudioClick(): void;
}

/**
 * Describes every tool, offered or not, under its id. RenderSafetyToolCard reads tools[id] without
 * a fallback, so a new id needs an entry here. The siren swaps its handler as well as its label
 * while it plays; recording keeps the same handler in both states, so onRecordAudioClick has to
 * cope with a press during a recording.
 */
function useTools({ ride, onRecordAudioClick }: ToolsProps) {
  const theme = useTheme();
  const appName = useAppSelector(selectAppReadableName);
  const isSirenPlaying = useAppSelector(getSirenPlaying);
  const isRecording = useAppSelector(selectIsRecording);
  return {
    CallSafetyTeam: {
      labelTextKey: texts.CallAppSafetyLine,
      labelArgs: [appName],
      imgSrc: toolIcons.headphones,
      imgFill: theme.warning,
      onPress: () => callSafetyTeam(ride),
    },
    CallPolice: {
      labelTextKey: texts.CallPolice,
      imgSrc: toolIcons.police,
      imgFill: theme.danger,
      onPress: showCallingPolice,
    },
    PlaySiren: {
      labelTextKey: isSirenPlaying ? texts.StopSiren : texts.Siren,
      imgSrc: 'volume' as const,
      activeImgSrc: toolIcons.volumeOff,
      imgFill: theme.info,
      isActive: isSirenPlaying,
      onPress: isSirenPlaying ? stopSiren : startSiren,
    },
    RecordAudio: {
      labelTextKey: isRecording ? recordingTexts.SafetyRecordingRuns : texts.RecordAudio,
      imgSrc: microphoneIcon,
      imgFill: theme.info,
      isActive: isRecording,
      onPress: onRecordAudioClick,
    },
  };
}

/** One row of tools. */
export function RenderSafetyToolCard({
  safetyToolList,
  ...props
}: ToolsProps & { safetyToolList: SafetyToolId[] }) {
  const theme = useTheme();
  const tools = useTools(props);
  return (
    <View style={theme.style('flex-row gap-2')}>
      {safetyToolList.map(id => (
        <ToolCenterCard key={id} id={`safety-tool-${id}`} {...tools[id]} />
      ))}
    </View>
  );
}

/**
 * The design only steers which tools are listed; the other props go on to the rows unchanged.
 */
export function SOSToolsSection({ design, ...props }: ToolsProps & Pick<ToolFacts, 'design'>) {
  const theme = useTheme();
  const { sosStage, unsent, isCallDue } = useAppSelector(selectSos);
  // Depends on the ride, as the flow may differ from one ride to another.
  const flow = useAppSelector(state => selectSafetyFlow(state, props.ride.rideId));
  const kaptureTicketId = useAppSelector(selectKaptureTicketId);
  const { enableRecordAudio, enableSos } = useAppSelector(selectAppConfig).sosConfig;
  // In editions without an SOS, the tools must offer a call to the police.
  const safetyFlow = enableSos ? flow : 'DEFAULT';
  const isPoliceDue = useAppSelector(selectIsPoliceDue);
  const isCutOff = useIsSosCutOff();
  const safetyHelpLineNumber = useAppSelector(selectSafetyLine);
  // Most facts are reduced to yes or no, so the list depends on whether there is a ticket or a
  // safety line and not on its value. A lost connection makes the police due as well, unless a
  // call is due already: then only selectIsPoliceDue decides. The selector hook inside the object
  // runs on each render and must not move into a condition.
  const tools = safetyToolsList({
    design,
    safetyFlow,
    enableRecordAudio,
    hasSafetyLine: !!safetyHelpLineNumber,
    isActivated: sosStage === 'Activated',
    isUnsent: !!unsent,
    isPoliceDue: isPoliceDue || (isCutOff && !isCallDue),
    hasTicket: !!kaptureTicketId,
    isRecording: useAppSelector(selectIsRecording),
  });
  // The first id of a row is its key, which needs a list without duplicates. If another tool
  // becomes first, that row is mounted anew.
  return (
    <View style={theme.style('gap-2')}>
      <Text textKey={texts.SafetyTools} type="subhead-1" accessibilityRole="header" />
      {inRowsOfTwo(tools).map(row => (
        <RenderSafetyToolCard key={row[0]} safetyToolList={row} {...props} />
      ))}
    </View>
  );
}
