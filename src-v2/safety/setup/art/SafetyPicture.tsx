/*
 * Turns an image string into a fixed-height banner. A string that is a key of the scenes table is
 * drawn as vector layers: shapesOf stacks the shared town and phone with the scene's own screen,
 * and the badge paths go on last. Other strings go to Image. The scene's colours are split between
 * the two parts: the first fills the View behind the drawing, the other two colour houses and
 * badge disc.
 */
import { View } from 'react-native';
import Svg, { G, Path } from 'react-native-svg';
import { circle, type DrawnShape } from '@/design/pictures/drawings/drawing';
import { Image } from '@/design/pictures/Image';
import { tailwind } from '@/design/styling/utility-classes';
import { SCENE_BOX, type Scene, scenes } from './scenes';

/**
 * Both blocks run 60 units past the 380-wide scene box, from x -60 to 440, and leave a gap from
 * 114 to 262 for the phone.
 */
const TOWN =
  'M-60 180v-50h50v-22h32v34h14V92h36v40h12v-18h30v66zM262 180v-58h26v16h12v-34h34v26h12V84h32v52h62v44z';
/**
 * Bare lines: the 13-wide stroke with round caps is what swells them into clouds.
 */
const CLOUDS = 'M34 46h44M50 36h18M318 28h34';

/**
 * Array order is paint order, back to front. The screen must follow the white phone body, which
 * would otherwise cover it. The phone ends at y 190, below the box's 180, so its lower edge stays
 * out of sight. The last disc is centred on (254, 52), which is where the badge's shift by (242,
 * 40) puts the middle (12, 12) of a 24-unit icon.
 */
const shapesOf = ({ colors: [, houses, strong], screen }: Scene): DrawnShape[] => [
  { d: circle(190, 130, 112), fill: 'white', opacity: 0.5 },
  { d: CLOUDS, stroke: 'white', strokeWidth: 13 },
  { d: TOWN, fill: houses },
  {
    d: 'M140 190V38a18 18 0 0118-18h64a18 18 0 0118 18v152z',
    fill: 'white',
    stroke: '#20252E',
    strokeWidth: 5,
  },
  { d: 'M181 30h18', stroke: '#20252E', strokeWidth: 5 },
  ...screen,
  { d: circle(254, 52, 24), fill: strong, stroke: 'white', strokeWidth: 4 },
];

/**
 * Spread before a layer's own properties, so a shape could still override it. The scenes rely on
 * these caps for dots and pills.
 */
const round = { strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

/** An illustration by its asset name or address: drawn where the app knows it, else fetched. */
export function SafetyPicture({ image, height }: { image: string; height: number }) {
  // Undefined for an unknown name, which selects the Image branch and leaves the background colour
  // unset.
  const scene = scenes[image];
  return (
    <View
      aria-hidden
      style={[
        tailwind.style('w-full rounded-2xl overflow-hidden'),
        { height, backgroundColor: scene?.colors[0] },
      ]}
    >
      {scene ? (
        <Svg
          width="100%"
          height="100%"
          viewBox={`0 0 ${SCENE_BOX.join(' ')}`}
          preserveAspectRatio="xMidYMax slice"
        >
          {shapesOf(scene).map(({ fill = 'none', ...shape }, layer) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: layers never change places
            <Path key={layer} fill={fill} {...round} {...shape} />
          ))}
          <G transform="translate(242 40)">
            {scene.badge.map(path => (
              <Path key={path} d={path} fill="none" stroke="white" strokeWidth={2} {...round} />
            ))}
          </G>
        </Svg>
      ) : (
        <Image image={image} resizeMode="cover" style={tailwind.style('w-full h-full')} />
      )}
    </View>
  );
}
