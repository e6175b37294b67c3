/*
 * Lays a row of pills over the map, one for the whole trip and one for each walked end, and stores
 * the pressed one as the map's focus. The walked ends, the focus and the search id all come from
 * selectors. A press only dispatches, so the highlighted pill moves when the store has changed.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { SheetDockedView } from '@/design/sheet-position/SheetDockedView';
import { tailwind } from '@/design/styling/utility-classes';
import { useTranslate } from '@/i18n/translate';
import { searchActions } from '../record/search-slice';
import { Segment } from './Segment';
import { PILL_FILL } from './walk-look';
import { selectMapFocus, selectOwnerId, selectWalkScene } from './walk-selectors';
import { walkTexts } from './walk-texts';

/**
 * Used only when both ends are walked and the pills must be told apart. A single walk gets the
 * general walk label instead.
 */
const sideKeys = { pickup: walkTexts.Pickup, drop: walkTexts.Drop };

/** Lets the rider choose what the map frames: the whole trip or a walk. */
export function MapFocusSwitch() {
  const t = useTranslate();
  // The focus is stored under the owner's search id, which can differ from the current one once a
  // walk is taken.
  const id = useAppSelector(selectOwnerId);
  const active = useAppSelector(selectMapFocus);
  const { ends } = useAppSelector(selectWalkScene);
  // Without a walk the trip would be the only choice, so no switch is drawn.
  if (ends.length === 0) return null;
  return (
    <SheetDockedView
      verticalPosition={50}
      hideUntilPositioned
      style={{ position: 'absolute', top: 0, end: 16, zIndex: 1 }}
    >
      <View style={[tailwind.style('flex-row rounded-full'), { padding: 3, backgroundColor: PILL_FILL }]}>
        {(['trip', ...ends.map(({ side }) => side)] as const).map(focus => (
          <Segment
            key={focus}
            testID={`map_focus_${focus === 'trip' ? 'route' : focus}`}
            eventName="map_focus_segment"
            selected={active === focus}
            icon={focus === 'trip' ? 'map' : 'walk'}
            label={t(
              focus === 'trip' ? walkTexts.Route : ends.length > 1 ? sideKeys[focus] : walkTexts.WalkSegment,
            )}
            onPress={() => dispatch(searchActions.setMapFocus({ id, payload: focus }))}
          />
        ))}
      </View>
    </SheetDockedView>
  );
}
