import type { ReactNode } from 'react';
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { EQUAL_SHARE, ServiceOptionCard } from './ServiceOptionCard';
import type { ServiceCard } from './service-option-list';

interface ServiceRowsProps {
  rows: readonly (readonly ServiceCard[])[];
  /** Takes the place after the last card. */
  last?: ReactNode;
  /** Leaves places free in a short row, so that its cards stand below those above. */
  keepsColumns?: boolean;
}

/** Service cards in rows that are as wide as the screen. The cards of a short row share its width. */
export const ServiceRows = ({ rows, last, keepsColumns = false }: ServiceRowsProps) => (
  <View style={tailwind.style('gap-3')}>
    {rows.map((cards, row) => (
      <View key={cards[0]?.index} style={tailwind.style('flex-row gap-3')}>
        {cards.map(({ index, ...card }) => (
          <ServiceOptionCard
            key={`${index}-${card.label}`}
            {...card}
            allowFlexGrow={cards.length < 3 && !last && !keepsColumns}
          />
        ))}
        {row === rows.length - 1 && last}
        {keepsColumns && cards.length < 2 && <View style={EQUAL_SHARE} />}
        {keepsColumns && cards.length < 3 && <View style={EQUAL_SHARE} />}
      </View>
    ))}
  </View>
);
