/*
 * Lays out the head of a ticket: the texts take the free width at the left, and the emblem stands
 * at the right. The title is drawn in any case, while the regional title, date, passenger count
 * and number each drop out when they are empty. The number is wrapped in a button that copies it.
 * The emblem needs both a live ticket and a config that doesn't hide it.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { CopyButton } from '@/design/button/CopyButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { TicketHeaderData } from '../../tickets/data/ticket-header';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { MaskedAnimatingIcon } from './MaskedAnimatingIcon';

/** A ticket's title, day, passengers and number, and on a live one the emblem. */
export function TicketHeader({ header, isLive }: { header: TicketHeaderData; isLive: boolean }) {
  const theme = useTheme();
  const t = useTranslate();
  // A flag that is missing from the config leaves the emblem visible.
  const { hideMaskedAnimatingIcon } = useAppSelector(selectAppConfig).uiConfig;
  const { id, date, title, regionalTitle, ticketCount } = header;
  // The count is compared with 0 rather than used as the condition itself, because React Native
  // fails on a bare 0 outside a text. The icon and the number are read out as one image with a
  // full label.
  return (
    <View style={theme.style('flex-row items-center gap-3 px-5')}>
      <View style={theme.style('flex-1')}>
        <Text
          testID="ticket-title"
          textWithoutTranslation={title}
          type="title-3"
          accessibilityRole="header"
        />
        {regionalTitle && <Text textWithoutTranslation={regionalTitle} type="body-4" tone="muted" />}
        <View style={theme.style('mt-1 flex-row flex-wrap items-center gap-x-3')}>
          {!!date && <Text textWithoutTranslation={date} type="body-5" tone="muted" />}
          {ticketCount > 0 && (
            <View
              accessible
              role="img"
              aria-label={t(texts.PassengersOnTicket, [ticketCount])}
              style={theme.style('flex-row items-center gap-1')}
            >
              <LineIcon name="user" size={14} color={theme.muted} />
              <Text textWithoutTranslation={ticketCount} type="body-5" tone="muted" />
            </View>
          )}
          {!!id && (
            <CopyButton value={id} label={t(texts.CopyTicketNumber, [id])} testID="copy-ticket-number">
              <Text textWithoutTranslation={id} type="body-5" tone="muted" />
            </CopyButton>
          )}
        </View>
      </View>
      {isLive && !hideMaskedAnimatingIcon && <MaskedAnimatingIcon />}
    </View>
  );
}
