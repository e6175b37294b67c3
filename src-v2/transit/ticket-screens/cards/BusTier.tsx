import { View } from 'react-native';
import { AnimatedImage } from '@/design/pictures/AnimatedImage';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { getServiceTierImage, isFullAssetStyleTier } from '../../live/engine/legs/leg-descriptions';
import { getTicketValidInLabel } from '../../tickets/data/tier-labels';
import { ticketTexts as texts } from '../../tickets/ticket-texts';

const LARGE = { width: 132, height: 72, marginRight: -28 };
const COMPACT = { width: 104, height: 64, marginRight: -8, transform: [{ scaleX: -1 }] };

/** The bus of a tier, driving in from the edge of its card. */
const getBus3DAsset = (tier: string) => (
  <View aria-hidden>
    <AnimatedImage
      image={getServiceTierImage('BUS', tier)}
      resizeMode="cover"
      style={isFullAssetStyleTier(tier) ? LARGE : COMPACT}
    />
  </View>
);

/** Which kind of bus takes a ticket, so that the rider knows it when it comes. */
export function BusTier({ tier, name }: { tier: string; name: string }) {
  const theme = useTheme();
  return (
    <View
      testID="ticket-valid-in"
      style={theme.style('flex-row items-center pl-4 rounded-2xl overflow-hidden bg-fill')}
    >
      <View style={theme.style('flex-1')}>
        <Text textKey={texts.TicketValidIn} type="body-6" tone="muted" />
        <Text textWithoutTranslation={getTicketValidInLabel(name)} type="callout" />
      </View>
      {getBus3DAsset(tier)}
    </View>
  );
}
