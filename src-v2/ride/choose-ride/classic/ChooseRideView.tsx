/*
 * Puts the classic sheet together from shared parts: its props pass on to `EstimatesFrame`, which
 * gets the header, card and footer of this design. The preferences sheet is mounted only while
 * `arePreferencesOpen` is set, so it starts afresh at each opening.
 */
import { View } from 'react-native';
import { OpeningText } from '@/design/accessibility/OpeningText';
import { tailwind } from '@/design/styling/utility-classes';
import { CardEstimates, cardSize } from '../../search/cards/CardEstimates';
import { FilterButton } from '../../search/preferences/FilterButton';
import { EstimatesFrame } from '../sheet/EstimatesFrame';
import { TripSummary } from '../sheet/TripSummary';
import type { ChooseRideViewProps } from '../sheet/view-props';
import { ChooseRideFooter } from './ChooseRideFooter';
import { SingleEstimateCard } from './SingleEstimateCard';
import { TripTypeSelectorModal } from './TripTypeSelectorModal';

/** The sheet with the ride options, in the classic design. */
export function ChooseRideView(props: ChooseRideViewProps) {
  const { state, schedule, trip, options, isSingleEstimate, chosenName, confirm } = props;
  const header = (
    <View style={tailwind.style('flex-row flex-wrap items-center gap-2 px-4 mb-2.5 min-h-[46px]')}>
      <View style={tailwind.style('flex-1 min-w-32')}>
        <OpeningText textKey="ChooseARide" type="title-3" accessibilityRole="header" level={1} />
        <TripSummary state={state} schedule={schedule} trip={trip} />
      </View>
      <FilterButton estimatesLoaded={options.length > 0} />
    </View>
  );
  // The large card is for a lone option without `expandedData`; one that has such data keeps the
  // ordinary card. The `?.` covers an empty list, as before the first fares arrive.
  return (
    <>
      <EstimatesFrame
        {...props}
        header={header}
        Card={isSingleEstimate && !options[0]?.item.expandedData ? SingleEstimateCard : CardEstimates}
        cardSize={cardSize}
        footer={<ChooseRideFooter name={chosenName} confirm={confirm} />}
      />
      {props.arePreferencesOpen && <TripTypeSelectorModal />}
    </>
  );
}
