/*
 * Builds the vehicle icons by joining the paths of a mode's glyph with those of an optional mark,
 * so that LineIcon draws both as one icon in one size and colour.
 */
import { LineIcon } from '@/design/icons/LineIcon';
import { type ModeGlyph, modeGlyphs } from '@/design/icons/mode-glyphs';

export interface VehicleIconProps {
  size: number;
  color?: string;
}

/** Lines of speed behind a vehicle that is getting away, and a stroke through one that has gone. */
const GETTING_AWAY = ['M0 7h2', 'M0 11h2', 'M0 15h2'];
const GONE = ['M2 22 22 2'];

/**
 * Returns a component, so it is called once per icon when the module loads. Calling it during a
 * render would create a new component type each time and make React remount the icon.
 */
const iconOf =
  (glyph: ModeGlyph, mark: readonly string[] = []) =>
  (look: VehicleIconProps) => <LineIcon name={[...modeGlyphs[glyph], ...mark]} {...look} />;

export const BusIcon = iconOf('bus');
export const BusIconWillBeMissed = iconOf('bus', GETTING_AWAY);
export const BusIconMissed = iconOf('bus', GONE);
export const MetroIcon = iconOf('metro');
export const MetroIconWillBeMissed = iconOf('metro', GETTING_AWAY);
export const MetroIconMissed = iconOf('metro', GONE);
/**
 * The icons for SUBWAY steps, which status-look draws with the train glyph.
 */
export const TrainIcon = iconOf('train');
export const TrainIconWillBeMissed = iconOf('train', GETTING_AWAY);
export const TrainIconMissed = iconOf('train', GONE);
export const BikeIconJourney = iconOf('bike');
