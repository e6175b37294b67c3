import { View } from 'react-native';
import type { TransportRoute } from '@/api/entities/transit/public-transport-data';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ModeTile } from '../../../modes/ModeIcon';
import { codeTexts as texts } from '../code-texts';

interface CardProps {
  historicBusRoute: TransportRoute;
  onBusNumberPillPress(): void;
  onGetTicket(): void;
  onOtherCode(): void;
}

/** The route that the bus ran before. The rider confirms it, or says which one it runs now. */
export function HistoricBusRouteCard({
  historicBusRoute,
  onBusNumberPillPress,
  onGetTicket,
  onOtherCode,
}: CardProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { shortName, longName } = historicBusRoute;
  return (
    <View testID="historic-bus-route" style={theme.style('gap-3 p-4 rounded-3xl border border-line')}>
      <View style={theme.style('flex-row items-center gap-3')}>
        <ModeTile type="bus" />
        <View style={theme.style('flex-1 gap-1')}>
          <ScalePressable
            testID="bus-route-chip"
            accessibilityLabel={t(texts.BusRouteTapToChange, [shortName])}
            containerStyle={theme.style('self-start')}
            style={theme.style('flex-row items-center gap-2 px-3 min-h-11 rounded-xl bg-fill')}
            onPress={onBusNumberPillPress}
          >
            <Text textWithoutTranslation={shortName} type="subhead" />
            <LineIcon name="edit" size={16} color={theme.muted} />
          </ScalePressable>
          <Text textWithoutTranslation={longName} type="body-4" tone="muted" numberOfLines={1} />
        </View>
      </View>
      <Text textKey={texts.ChangeRouteIfIncorrect} type="body-6" tone="muted" />
      <Button
        textKey={texts.GetTicket}
        suffix={<LineIcon name="arrow-right" size={18} color={theme.onPrimary} />}
        testID="get-ticket-button"
        eventName="get-ticket-button"
        onPress={onGetTicket}
      />
      <Button
        type="link"
        textKey={texts.TypeOtherCode}
        testID="bus-code-again"
        eventName="bus-code-again"
        onPress={onOtherCode}
      />
    </View>
  );
}
