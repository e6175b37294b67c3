/*
 * Shows what stands among the fares while public transport loads and when it is unavailable, then
 * a journey of three legs with its duration. The metro icon follows twice at one size, with and
 * without `noLeaf`, so the two can be compared.
 */
import { View } from 'react-native';
import { MetroConditionalIcon } from '@/transit/modes/MetroConditionalIcon';
import { TransitLoadingMessage, TransitUnavailableMessage } from '@/transit/planning/options/TransitMessages';
import { TransitSegment } from '@/transit/planning/options/TransitSegment';
import { Specimens } from '../Specimens';

export const Journeys = () => (
  <>
    <Specimens title="Among the fares">
      <TransitLoadingMessage />
      <TransitUnavailableMessage onDismiss={() => {}} />
      <View style={{ flexDirection: 'row' }}>
        <TransitSegment journey={['walk', 'metro', 'auto']} duration="48 min" />
      </View>
    </Specimens>
    <Specimens title="The edition's metro" inRows>
      <MetroConditionalIcon size={32} />
      <MetroConditionalIcon size={32} noLeaf />
    </Specimens>
  </>
);
