/*
 * Tells the rider that it is time to set off, over a picture that carries the modes of the entire
 * journey in one chain. The sizes of the tiles and of the picture follow the window, so the chain
 * and the buttons fit on small screens. What the main button does depends on the first transport
 * type: it books a ride for an auto or a taxi, and otherwise just closes the pop-up.
 */
import { Fragment } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { OwnPicture } from '@/design/pictures/OwnPicture';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { screenTexts } from '../../live/screen-texts';
import { getIcon, StatusTile } from '../pieces/status-look';
import { PopUpModalConfig } from '../sheets/PopUpModalConfig';
import type { StartJourneyProps } from './popup-rules';
import { popupTexts as texts } from './popup-texts';

/**
 * A type without an entry here needs no booking. Adding one changes both the button's words and
 * what its press does.
 */
const BOOKINGS: Partial<Record<string, typeof screenTexts.BookAuto>> = {
  auto: screenTexts.BookAuto,
  taxi: screenTexts.BookCab,
};

const CHEVRON = 14;
/** The width of a chevron between two mode tiles, with its gaps. */
const LINK = CHEVRON + 4;
/** The width that the row of tiles can't use: the sheet's margins and the row's own. */
const AROUND_CHAIN = 56;

/** The largest tile size with which all modes fit in one row. */
const tileSizeFor = (count: number, width: number) =>
  Math.max(22, Math.min(40, Math.floor((width - AROUND_CHAIN + LINK) / count) - LINK));

/**
 * Uses the place in the chain as the key, because a mode can occur more than once, such as a walk
 * at both ends.
 */
function Modes({ entireJourney }: Pick<StartJourneyProps, 'entireJourney'>) {
  const theme = useTheme();
  const { width } = useWindowDimensions();
  // In a window 360 wide, seven modes get floor(322 / 7) - 18 = 28 each: seven tiles and six links
  // then fill exactly the 304 that is free. Five modes would get 46 and are held to 40. Ten would
  // get 14 and are raised to 22, so the row has to wrap.
  const tileSize = tileSizeFor(entireJourney.length, width);
  return (
    <View
      style={theme.style(
        'self-center flex-row flex-wrap items-center justify-center gap-0.5 mt-10 p-3 rounded-3xl bg-surface',
      )}
    >
      {[...entireJourney.entries()].map(([place, mode]) => (
        <Fragment key={place}>
          {place > 0 && getIcon('>', CHEVRON, theme.faint)}
          <StatusTile kind={mode} size={tileSize} />
        </Fragment>
      ))}
    </View>
  );
}

const PICTURE_HEIGHT = 400;

function StartPicture(journey: Pick<StartJourneyProps, 'entireJourney'>) {
  const { journeyStartTicketImageUri } = useAppSelector(selectAppConfig).assets;
  // Half the window at most, which leaves room for the words and buttons: a window 700 high gives
  // 350, one 900 high stops at 400.
  const height = Math.min(PICTURE_HEIGHT, useWindowDimensions().height / 2);
  return (
    <OwnPicture image={journeyStartTicketImageUri} style={{ width: '100%', height }}>
      <Modes {...journey} />
    </OwnPicture>
  );
}

export function StartJourneyStatusModal({
  transportType,
  entireJourney,
  onClosePress,
  onPressBookRide,
  onShowTicketPress,
}: StartJourneyProps) {
  const t = useTranslate();
  // Undefined for types that aren't booked, and this one value picks the button's text and its
  // handler together, so the two can't disagree.
  const booking = BOOKINGS[transportType];
  return (
    <PopUpModalConfig
      isNotice
      testID="popup-StartJourney"
      picture={<StartPicture entireJourney={entireJourney} />}
      title={t(texts.YouShouldStartYourJourneyExclaim)}
      message={t(texts.LetsGetStartedExclaim)}
      onClosePress={onClosePress}
    >
      <Button
        testID="start-journey-button"
        textKey={booking ?? texts.StartJourneyNow}
        onPress={booking ? onPressBookRide : onClosePress}
      />
      {onShowTicketPress && (
        <Button
          type="clear"
          testID="popup-view-ticket"
          eventName="track-bus-button"
          textKey={texts.ViewTicketArrow}
          onPress={onShowTicketPress}
        />
      )}
    </PopUpModalConfig>
  );
}
