/*
 * Draws bus routes as chips in a row that scrolls sideways, where a press hands the chip's route
 * code to the handler of that same route. Placeholders stand in while the routes load, and a line
 * of text when there are none. Loading is checked first, so an empty list isn't announced as a
 * result too early.
 */
import { ScrollView, type StyleProp, View, type ViewStyle } from 'react-native';
import { Shimmer } from '@/design/loading/Shimmer';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ModeIcon } from '../modes/ModeIcon';
import { directTexts as texts } from './direct-texts';

/**
 * Shared by all chips as test id and event name, so it doesn't tell one route from another.
 */
const CHIP_ID = 'c43b1986-39d4-4729-86fc-d6d01f9cca23';

interface BusListProps {
  /**
   * The route code is also the chip's React key, so it has to be unique within the list. The
   * number is shown untranslated.
   */
  busList?: readonly { routeCode: string; routeNumber: string; handleOnPress(routeCode: string): void }[];
  isLoading?: boolean;
  showIcon?: boolean;
  /** Smaller, for the inside of a ticket. */
  isTicket?: boolean;
  isFilled?: boolean;
  /**
   * Affects only the tone of the number, which `isFilled` changes as well.
   */
  isLiveJourney?: boolean;
  /**
   * Comes after the row's own gap in the style array, so it can override it.
   */
  flatlistContainerStyle?: StyleProp<ViewStyle>;
}

/** Bus routes as a row of chips. */
export function BusList({
  busList = [],
  isLoading,
  showIcon = true,
  isTicket,
  isFilled,
  isLiveJourney,
  flatlistContainerStyle,
}: BusListProps) {
  // Both hooks have to stay above the early returns, since React needs the same hooks in the same
  // order on each render.
  const theme = useTheme();
  const t = useTranslate();
  if (isLoading) {
    return (
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={t(texts.LoadingBusRoutes)}
        style={theme.style('flex-row gap-2')}
      >
        {[1, 2, 3].map(place => (
          <Shimmer key={place} width={64} height={32} borderRadius={8} />
        ))}
      </View>
    );
  }
  if (busList.length === 0)
    return <Text textKey={texts.NobusesfoundPleasetryanothersearch} type="body-4" tone="muted" />;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={[theme.style(isTicket ? 'gap-1' : 'gap-2'), flatlistContainerStyle]}
    >
      {busList.map(({ routeCode, routeNumber, handleOnPress }) => (
        <Pressable
          key={routeCode}
          testID={CHIP_ID}
          eventName={CHIP_ID}
          accessibilityRole="button"
          hitSlop={6}
          onPress={() => handleOnPress(routeCode)}
          style={theme.style(
            'flex-row items-center gap-1.5 px-2.5 rounded-lg border',
            isTicket ? 'h-[26px]' : 'h-8',
            isFilled ? 'bg-page border-page' : 'bg-surface border-line',
          )}
        >
          {showIcon && <ModeIcon type="bus" size={14} color={theme.muted} />}
          <Text
            textWithoutTranslation={routeNumber}
            type={isTicket ? 'body-11' : 'body-1'}
            tone={isFilled || isLiveJourney ? 'text' : 'muted'}
          />
        </Pressable>
      ))}
    </ScrollView>
  );
}
