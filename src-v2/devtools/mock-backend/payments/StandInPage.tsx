/*
 * Draws a full page with a warning note and a list of tiles, one for each outcome that can be
 * chosen. The caller supplies the texts and the callbacks; the page holds no state and only passes
 * on the press of a tile or of the back button.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { MethodTile } from '@/payments/cards/MethodTile';
import { PaymentCardBrandLogo } from '@/payments/cards/PaymentCardBrandLogo';
import { OverlayPage } from '@/payments/sdk/OverlayPage';
import { UPIIcon } from '@/payments/upi/UPIIcon';

export interface StandInOption {
  id: string;
  title: string;
  detail: string;
  picture: { icon: LineIconName } | { brand: string } | 'upi';
  /**
   * Runs on each press. The page doesn't close itself, so the caller has to take it away.
   */
  choose: () => void;
}

export interface StandInProps {
  title: string;
  note: string;
  options: readonly StandInOption[];
  onBack: () => void;
}

/**
 * The string is dealt with first, because `in` throws on a string.
 */
function pictureOf({ picture }: StandInOption): ReactNode {
  if (picture === 'upi')
    return (
      <View style={{ width: 28, height: 28 }}>
        <UPIIcon />
      </View>
    );
  return 'icon' in picture ? (
    <LineIcon name={picture.icon} />
  ) : (
    <PaymentCardBrandLogo cardBrand={picture.brand} />
  );
}

/** Stands where a page of the payment provider would be: a list of what can happen there. */
export function StandInPage({ title, note, options, onBack }: StandInProps) {
  const theme = useTheme();
  return (
    <OverlayPage testID="stand-in" title={title} onBack={onBack}>
      <View style={theme.style('gap-3')}>
        <Text
          textWithoutTranslation={note}
          type="body-5"
          tone="warning"
          style={theme.style('p-3 rounded-2xl bg-warningSoft')}
        />
        {options.map(option => (
          <MethodTile
            key={option.id}
            testID={`stand-in-${option.id}`}
            picture={pictureOf(option)}
            onPress={option.choose}
          >
            <Text textWithoutTranslation={option.title} type="subhead-3" />
            <Text textWithoutTranslation={option.detail} type="body-4" tone="muted" />
          </MethodTile>
        ))}
      </View>
    </OverlayPage>
  );
}
