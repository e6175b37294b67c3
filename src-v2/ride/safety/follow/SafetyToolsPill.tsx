/*
 * Draws the call buttons and dials what is tapped. With a rideId, a tap also raises an SOS for
 * that ride, unless an earlier tap from either button has done so or is still trying.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { useAppSelector } from '@/app/store/hooks';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { ToolCenterCard } from '@/safety/parts/ToolCenterCard';
import { safetyTexts as texts } from '@/safety/safety-texts';
import { dial, selectSafetyLine } from '@/safety/sos/dial';
import { requestSosForFollowedRide } from '@/safety/sos/sos-engine';
import type { SosFlow } from '@/safety/sos/sos-slice';
import { toolIcons } from '@/safety/tool-icons';

const POLICE_NUMBER = '112';

/**
 * The calls of somebody who follows a person in trouble. On a ride, the first
 * one also alerts the safety team.
 */
export function SafetyToolsPill({ rideId }: { rideId?: string }) {
  const theme = useTheme();
  const safetyLine = useAppSelector(selectSafetyLine);
  // A ref, because a second tap must see the change at once, before any render.
  const hasRaisedSos = useRef(false);

  async function call(number: string, flow: SosFlow) {
    // Dialling comes first, so the call never waits for the backend.
    dial(number);
    if (!rideId || hasRaisedSos.current) return;
    // Set before the await to stop a second tap from sending another SOS meanwhile. The result
    // then replaces it: a falsy one lets the next tap try again.
    hasRaisedSos.current = true;
    hasRaisedSos.current = !!(await quietly('Error in create sos api', () =>
      requestSosForFollowedRide(rideId, flow),
    ));
  }
  // The police card is there even without a ride; the other needs both a ride and a known safety
  // line.
  return (
    <View style={theme.style('gap-2')}>
      <Text textKey={texts.SafetyTools} type="subhead-1" numberOfLines={2} accessibilityRole="header" />
      <View style={theme.style('flex-row gap-2')}>
        <ToolCenterCard
          id="SafetyToolsCallPolice"
          labelTextKey={texts.CallPolice}
          imgSrc={toolIcons.police}
          imgFill={theme.danger}
          onPress={() => call(POLICE_NUMBER, 'Police')}
        />
        {rideId && safetyLine && (
          <ToolCenterCard
            id="SafetyToolsCallSafety"
            labelTextKey={texts.CallSafetyTeam}
            imgSrc={toolIcons.headphones}
            imgFill={theme.warning}
            onPress={() => call(safetyLine, 'CustomerCare')}
          />
        )}
      </View>
    </View>
  );
}
