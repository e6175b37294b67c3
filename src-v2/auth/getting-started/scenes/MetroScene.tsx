import { CityBus } from './CityBus';
import { MetroCity } from './MetroCity';
import { MetroTrain } from './MetroTrain';
import { Scene } from './Scene';

/** A metro above the street, a bus below. */
export const MetroScene = () => (
  <Scene>
    <MetroCity />
    <MetroTrain />
    <CityBus />
  </Scene>
);
