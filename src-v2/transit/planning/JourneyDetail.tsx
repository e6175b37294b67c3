import { Screen } from '@/design/screen/Screen';

export const JourneyDetail = () => <Screen title="">{null}</Screen>;
