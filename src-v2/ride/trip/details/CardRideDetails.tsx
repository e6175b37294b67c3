import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useTranslate } from '@/i18n/translate';
import { getPickupEditBlockTextKey } from '../changes/change-rules';
import { StopInfo } from './StopInfo';

interface CardRideDetailsProps {
  originTitle?: string;
  originAddress?: string;
  originEditable?: boolean;
  /** The last one is the destination. */
  stops: readonly { area?: string; address?: string; editable?: boolean }[];
  pickupEditBlockReason?: string;
  onEditPickupClick?(): void;
  onEditDestinationClick?(): void;
  footerContent?: ReactNode;
}

/** A ride's pickup and stops, each with its edit where it has one. It knows no store, so any ride can be shown. */
export function CardRideDetails({ stops, ...card }: CardRideDetailsProps) {
  const t = useTranslate();
  const blockedKey = getPickupEditBlockTextKey(card.pickupEditBlockReason);
  return (
    <View>
      <StopInfo
        kind="pickup"
        title={card.originTitle}
        address={card.originAddress}
        isLast={stops.length === 0}
        editable={card.originEditable}
        editBlockedHint={blockedKey && t(blockedKey)}
        onEditClick={card.onEditPickupClick}
      />
      {stops.map(({ area, address, editable }, i) => (
        <StopInfo
          // biome-ignore lint/suspicious/noArrayIndexKey: a trip may pass the same place twice
          key={i}
          kind={i === stops.length - 1 ? 'drop' : 'stop'}
          title={area}
          address={address}
          isLast={i === stops.length - 1}
          editable={editable}
          onEditClick={card.onEditDestinationClick}
        />
      ))}
      {card.footerContent}
    </View>
  );
}
