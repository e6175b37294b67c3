import type { ReactNode } from 'react';
import { View } from 'react-native';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { PauseIcon, PlayIcon } from './voice-icons';
import { Waveform } from './Waveform';

const texts = defineTexts({ PlayVoiceNote: 'Play the voice note', PauseVoiceNote: 'Pause the voice note' });

/** Minutes and seconds: "0:07" */
export const formatTime = (seconds: number) =>
  `${Math.floor(seconds / 60)}:${String(Math.floor(seconds % 60)).padStart(2, '0')}`;

interface PlayerRowProps {
  isPlaying: boolean;
  /** Seconds. */
  time: number;
  onToggle(): void;
  /** Of the play button. Names its click event, too. */
  testID: string;
  /** Stands in place of the waveform and the time while nothing plays. */
  restingText?: string;
  /** Buttons at the end of the row. */
  children?: ReactNode;
}

/** A voice note: play or pause, its waveform and how far it has come. */
export function PlayerRow({ isPlaying, time, onToggle, testID, restingText, children }: PlayerRowProps) {
  const theme = useTheme();
  const t = useTranslate();
  const Icon = isPlaying ? PauseIcon : PlayIcon;
  return (
    <View
      style={theme.style(
        'flex-row items-center gap-3 min-h-14 px-2 rounded-2xl border border-line bg-surface',
      )}
    >
      <Pressable
        testID={testID}
        eventName={testID}
        accessibilityRole="button"
        accessibilityLabel={t(isPlaying ? texts.PauseVoiceNote : texts.PlayVoiceNote)}
        onPress={onToggle}
        style={theme.style('w-11 h-11 items-center justify-center rounded-full')}
      >
        <Icon fill={theme.text} width={38} height={40} />
      </Pressable>
      {restingText && !isPlaying ? (
        <Text textWithoutTranslation={restingText} type="body-2" numberOfLines={2} style={{ flex: 1 }} />
      ) : (
        <>
          <Waveform isMoving={isPlaying} />
          <Text textWithoutTranslation={formatTime(time)} type="body-2" style={{ minWidth: 36 }} />
        </>
      )}
      {children}
    </View>
  );
}
