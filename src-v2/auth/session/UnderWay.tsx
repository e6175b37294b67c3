import { store } from '@/app/store/store';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { namesOfUnderWay } from './under-way';

/** What a rider who leaves would cut short. It is looked up each time the sheet around it opens. */
export const UnderWay = () =>
  namesOfUnderWay(store.getState()).map(name => (
    <Text key={name} textKey={name} type="subhead-1" tone="danger" style={tailwind.style('mt-2')} />
  ));
