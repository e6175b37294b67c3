/*
 * Draws the full screen of a voice call: the minimise key, the caller with the state of the call,
 * and the keys below. It keeps no state of its own: the call comes in as a prop, a key only calls
 * its handler, and it looks switched once the parent passes the changed call. CallKey draws each
 * of the round keys, for ringing and running calls alike.
 */
import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { type ChatPartner, PartnerPicture } from '@/chat/view/PartnerPicture';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { callTexts } from '../call-texts';
import { CallStatus } from './CallStatus';
import { callIcons } from './call-icons';
import type { VoiceCallState } from './call-slice';

/** The same on every phone, as on the system's own call screen. */
const grounds = { plain: 'rgba(255, 255, 255, 0.16)', accept: '#14A255', end: '#E5372F' };

interface CallKeyProps {
  /**
   * Also the name of the event that a press reports.
   */
  testID: string;
  icon: ComponentProps<typeof LineIcon>['name'];
  textKey: TextKey;
  /**
   * The disc's colour while the key isn't on; plain if left out. With end, the disc is also
   * turned.
   */
  ground?: keyof typeof grounds;
  /** Given for keys that can be switched on and off, such as mute. */
  isOn?: boolean;
  disabled?: boolean;
  onPress(): void;
}

/**
 * The rest, press, holds testID, disabled and onPress, and goes to the Pressable as it is.
 */
function CallKey({ icon, textKey, ground = 'plain', isOn, ...press }: CallKeyProps) {
  const theme = useTheme();
  // Undefined and false differ for isOn: without it the key is a button, with false a switch that
  // is off. When on, disc and icon swap their light and dark colours, whatever the ground. The end
  // ground turns the disc by 135 degrees, so that the same phone icon looks hung up.
  return (
    <Pressable
      {...press}
      eventName={press.testID}
      accessibilityRole={isOn === undefined ? 'button' : 'switch'}
      aria-checked={isOn}
      style={[theme.style('w-22 items-center gap-2'), press.disabled && { opacity: 0.4 }]}
    >
      <View
        style={[
          theme.style('w-17 h-17 items-center justify-center rounded-full'),
          { backgroundColor: isOn ? theme.onInverse : grounds[ground] },
          ground === 'end' && { transform: [{ rotate: '135deg' }] },
        ]}
      >
        <LineIcon name={icon} size={28} color={isOn ? theme.inverse : theme.onInverse} />
      </View>
      <Text textKey={textKey} type="body" tone="onInverse" style={theme.style('text-center')} />
    </Pressable>
  );
}

interface CallScreenProps {
  caller: ChatPartner;
  /**
   * The only source of what is shown as muted, on hold or on speaker.
   */
  call: VoiceCallState;
  onAccept(): void;
  onReject(): void;
  onHangup(): void;
  /**
   * Stays available in each state, also when the call is over.
   */
  onMinimize(): void;
  onToggleMute(): void;
  /** These two are missing where the device can't do it. */
  onToggleHold?(): void;
  onToggleSpeaker?(): void;
}

/** A call that rings or runs. */
export function CallScreen({ caller, call, ...on }: CallScreenProps) {
  // Needed for the accessibility label, which takes a plain string, while Text translates its key
  // itself.
  const t = useTranslate();
  const theme = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  // Decides on the keys before callState is looked at: decline and accept for an incoming call,
  // otherwise those of a running one.
  const isIncoming = call.hasIncomingCall;
  // Mute, speaker and end are disabled only then. Hold is stricter and works only while connected,
  // so during any other state, such as before the call is answered, it is faded while mute and end
  // still work.
  const isOver = call.callState === 'disconnected';
  const row = theme.style('flex-row justify-evenly');
  // The insets are added to the padding, so that the keys stay clear of the system's bars: a
  // bottom inset of 34 gives 70. The middle part takes no touches, as it is pulled up towards the
  // minimise key by a negative margin.
  return (
    <View
      testID="call-screen"
      style={[
        theme.style('flex-1 px-4 gap-7 bg-inverse'),
        { paddingTop: top + 8, paddingBottom: bottom + 36 },
      ]}
    >
      <Pressable
        testID="call_minimise"
        eventName="call_minimise"
        accessibilityRole="button"
        accessibilityLabel={t(callTexts.MinimiseCall)}
        onPress={on.onMinimize}
        style={theme.style('w-12 h-12 items-center justify-center')}
      >
        <LineIcon name="chevron-down" size={28} color={theme.onInverse} />
      </Pressable>
      <View style={theme.style('flex-1 items-center justify-center gap-2 -mt-10')} pointerEvents="none">
        <PartnerPicture partner={caller} size={112} />
        <Text
          textWithoutTranslation={caller.name}
          type="title"
          tone="onInverse"
          accessibilityRole="header"
          style={theme.style('mt-3 text-center')}
        />
        <CallStatus call={call} />
      </View>
      {isIncoming ? (
        <View style={row}>
          <CallKey
            testID="call_reject"
            icon="phone"
            textKey={callTexts.RejectCall}
            ground="end"
            onPress={on.onReject}
          />
          <CallKey
            testID="call_accept"
            icon="phone"
            textKey={callTexts.AcceptCall}
            ground="accept"
            onPress={on.onAccept}
          />
        </View>
      ) : (
        <>
          <View style={row}>
            <CallKey
              testID="call_mute"
              icon={callIcons.mute}
              textKey={callTexts.MuteCall}
              isOn={call.isMuted}
              disabled={isOver}
              onPress={on.onToggleMute}
            />
            {on.onToggleSpeaker && (
              <CallKey
                testID="call_speaker"
                icon={callIcons.speaker}
                textKey={callTexts.CallSpeaker}
                isOn={call.isSpeakerOn}
                disabled={isOver}
                onPress={on.onToggleSpeaker}
              />
            )}
            {on.onToggleHold && (
              <CallKey
                testID="call_hold"
                icon={callIcons.hold}
                textKey={callTexts.HoldCall}
                isOn={call.isOnHold}
                disabled={call.callState !== 'connected'}
                onPress={on.onToggleHold}
              />
            )}
          </View>
          <View style={row}>
            <CallKey
              testID="call_hangup"
              icon="phone"
              textKey={callTexts.EndCall}
              ground="end"
              disabled={isOver}
              onPress={on.onHangup}
            />
          </View>
        </>
      )}
    </View>
  );
}
