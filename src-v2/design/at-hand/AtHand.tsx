import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { watched } from '@/app/async/watched';
import { useIsFrontHeld } from '@/app/routes/hold-front';
import { useScreenInFront } from '@/app/routes/use-screen-in-front';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import type { AnyTextKey } from '@/i18n/translate';
import { LineIcon } from '../icons/LineIcon';
import type { LineIconName } from '../icons/line-icons';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { floatingShadow } from '../tokens/shadows';

interface Mark {
  id: string;
  icon: LineIconName | readonly string[];
  textKey: AnyTextKey | ((state: AppState) => AnyTextKey);
  tone: 'danger' | 'success' | 'inverse';
  /** Whether it goes on, and nothing on the screen with this name leads to it. */
  isOutOfReach(state: AppState, front: string): boolean;
  /** It can't be opened while something else holds the front, such as an SOS. */
  waitsForFront?: boolean;
  open(): void;
}

const marks = watched<readonly Mark[]>([]);

/** Gives what goes on, such as a siren, a button above all screens that have none for it. */
export const keepAtHand = (mark: Mark) => marks.set([...marks.get(), mark]);

function useShownMarks(cover?: string) {
  const screen = useScreenInFront();
  const front = cover ?? screen;
  const known = marks.useValue();
  const ids = useAppSelector(state =>
    known.flatMap(({ id, isOutOfReach }) => (isOutOfReach(state, front) ? id : [])).join(),
  );
  const isHeld = useIsFrontHeld();
  return known.filter(({ id, waitsForFront }) => ids.split(',').includes(id) && !(waitsForFront && isHeld));
}

/** Whether there is such a button above the screen. What opens by itself would cover it. */
export const useIsSomethingAtHand = () => useShownMarks().length > 0;

function MarkText({ textKey }: Pick<Mark, 'textKey'>) {
  const shown = useAppSelector(state => (typeof textKey === 'function' ? textKey(state) : textKey));
  return <Text textKey={shown} type="body-1" tone="onInverse" style={{ flexShrink: 1 }} />;
}

/** As far down as the buttons of a screen's header, which a notice over the top edge leaves free. */
const MARGIN = 16;

interface AtHandProps {
  /** The name of a page that covers all screens. */
  cover?: string;
  children: ReactNode;
}

/**
 * Shows what has to stay at hand, in a row below the status bar. The screens take it for a
 * part of that, so it covers none.
 */
export function AtHand({ cover, children }: AtHandProps) {
  const theme = useTheme();
  const insets = useSafeAreaInsets();
  const shown = useShownMarks(cover);
  const [height, setHeight] = useState(0);
  const top = insets.top + (shown.length > 0 ? height : 0);
  return (
    <>
      <SafeAreaInsetsContext value={{ ...insets, top }}>{children}</SafeAreaInsetsContext>
      {shown.length > 0 && (
        <View
          pointerEvents="box-none"
          onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
          style={[
            theme.style('absolute left-0 right-0 flex-row flex-wrap justify-center gap-2 px-4'),
            { top: insets.top, paddingTop: MARGIN },
          ]}
        >
          {shown.map(({ id, icon, textKey, tone, open }) => (
            <Pressable
              key={id}
              testID={`at-hand-${id}`}
              eventName={`at-hand-${id}`}
              accessibilityRole="button"
              onPress={open}
              style={[
                theme.style('flex-row items-center gap-2 max-w-full min-h-11 px-4 py-1 rounded-full'),
                { backgroundColor: theme[tone] },
                floatingShadow,
              ]}
            >
              <LineIcon name={icon} size={18} color={theme.onInverse} />
              <MarkText textKey={textKey} />
            </Pressable>
          ))}
        </View>
      )}
    </>
  );
}
