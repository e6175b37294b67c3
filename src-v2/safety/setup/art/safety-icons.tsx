/*
 * Builds the line and solid icons of the safety setup as components that share one set of props,
 * so that cards can take any of them as a value. Most come from outlined, which turns a list of
 * path strings into a component; the rest are written out because they need fills, a box of their
 * own or a theme colour. TintedIcon is the usual way to show one: it hands the same colour to fill
 * and stroke, and each icon uses whichever it reads.
 */
import type { ComponentType } from 'react';
import { Circle, Path } from 'react-native-svg';
import { Drawing } from '@/design/icons/Drawing';
import { lineIcons } from '@/design/icons/line-icons';
import { circle } from '@/design/pictures/drawings/drawing';
import { useTheme } from '@/design/theme/theme';
import { colors } from '@/design/tokens/colors';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { toolIcons } from '../../tool-icons';

/**
 * All optional, so an icon can be rendered bare; each one then falls back to its own defaults or
 * leaves the matter to Drawing.
 */
interface IconProps {
  width?: number;
  height?: number;
  /** Outlined icons take no fill. */
  fill?: string;
  /**
   * AudioIcon and ReportSafetyIssueIcon ignore this and take their colour from fill.
   */
  stroke?: string;
}
/**
 * The type to ask for when a card accepts an icon: it is the component itself, not a rendered
 * element.
 */
export type SafetyIcon = ComponentType<IconProps>;

/**
 * Fixed dark default that doesn't follow the theme. Go through TintedIcon where the colour has to.
 */
const INK = '#2C2F3A';
const BOX = [24, 24] as const;

/** Any of the icons in one colour. */
export function TintedIcon({ icon: Shape, size, color }: { icon: SafetyIcon; size: number; color?: string }) {
  // Without a colour the theme's text colour is used, so an icon shown this way never falls back
  // to its own default.
  const { text } = useTheme();
  return <Shape width={size} height={size} fill={color ?? text} stroke={color ?? text} />;
}

/**
 * Called once per icon while the module loads, so that each component keeps one identity across
 * renders. The path strings serve as React keys and must therefore differ within an icon.
 */
const outlined =
  (...paths: readonly string[]): SafetyIcon =>
  ({ width = 24, height = 24, stroke = INK }) => (
    <Drawing box={BOX} width={width} height={height}>
      {paths.map(path => (
        <Path
          key={path}
          d={path}
          stroke={stroke}
          strokeWidth={1.5}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      ))}
    </Drawing>
  );

export const LiveTracking = outlined(
  'M12 17s5.5-4.7 5.5-9a5.5 5.5 0 00-11 0c0 4.3 5.5 9 5.5 9z',
  circle(12, 8, 2),
  'M6.5 16.5C4.4 17 3 17.8 3 18.7 3 20.3 7 21.5 12 21.5s9-1.2 9-2.8c0-.9-1.4-1.7-3.5-2.2',
);
/**
 * The circle and the shoulders are joined into one path string; the M after the circle starts a
 * new subpath, so no line links them.
 */
export const VerifiedProfile = outlined(`${circle(10, 7.5, 4)}M3 20.5a7 7 0 0110-6.3`, 'M15 18l2 2 4-4.5');
export const Training = outlined('M21.5 9L12 4.5 2.5 9l9.5 4.5L21.5 9v6', 'M6 11v5c3 3 9 3 12 0v-5');
export const IdCheck = outlined(
  'M4.5 5h15a2 2 0 012 2v10a2 2 0 01-2 2h-15a2 2 0 01-2-2V7a2 2 0 012-2z',
  circle(8.5, 10.3, 1.8),
  'M5.5 16a3.1 3.1 0 016 0',
  'M14.5 10h4M14.5 14h3',
);
export const Lock = outlined(
  'M6.5 10h11a2 2 0 012 2v7a2 2 0 01-2 2h-11a2 2 0 01-2-2v-7a2 2 0 012-2z',
  'M8 10V7a4 4 0 018 0v3',
  'M12 14.5v2.5',
);
export const DashCam = outlined(
  'M4.5 6h9a2 2 0 012 2v8a2 2 0 01-2 2h-9a2 2 0 01-2-2V8a2 2 0 012-2z',
  'M15.5 10.5l6-3v9l-6-3',
);

/**
 * Takes its paths from the shared tool icons, so a change there shows here as well.
 */
export const RideAuthShield = outlined(...toolIcons.shieldCheck);
export const Contact = outlined(
  circle(9, 8, 3.5),
  'M2.5 20a6.5 6.5 0 0113 0',
  'M16 4.8a3.5 3.5 0 010 6.4M18 14.7a6.5 6.5 0 013.5 5.3',
);
export const SafetyCar = outlined(
  'M3.5 12l2.2-6h12.6l2.2 6v7h-3v-2h-11v2h-3z',
  'M3.5 11.5h17',
  'M6.5 14.3H8M16 14.3h1.5',
);
/**
 * The closing v.1 is a line of almost no length: its round caps turn it into a dot 1.5 units wide,
 * the point of the exclamation mark.
 */
export const EmergencyActions = outlined(
  'M9 3h6a1.5 1.5 0 011.5 1.5v15A1.5 1.5 0 0115 21H9a1.5 1.5 0 01-1.5-1.5v-15A1.5 1.5 0 019 3z',
  'M4 8l-1.5 4L4 16M20 8l1.5 4-1.5 4',
  'M12 8v5M12 16v.1',
);
/**
 * The spokes start on the hub: the lower one at y 14.5, which is the centre 12 plus the hub's
 * radius 2.5.
 */
export const DriverSafety = outlined(
  circle(12, 12, 9),
  circle(12, 12, 2.5),
  'M3.2 10.5l6.3 1M20.8 10.5l-6.3 1M12 14.5V21',
);

/**
 * These five also reuse path lists from the shared icon sets, spread because outlined takes each
 * path as an argument of its own.
 */
export const AlertIcon = outlined(...lineIcons.alert);
export const Headphone = outlined(...toolIcons.headphones);
export const PlayCircle = outlined(...toolIcons.play);
export const ShareIcon = outlined(...lineIcons.share);
export const SirenIcon = outlined(...lineIcons.volume);

/**
 * Written out because outlined draws paths only, while the three dots are filled circles. They
 * take the stroke colour for their fill, so one prop recolours the whole icon.
 */
export const Chat = ({ width = 24, height = 24, stroke = '#2B2E3B' }: IconProps) => (
  <Drawing box={BOX} width={width} height={height}>
    <Path
      d="M4 3h16a2 2 0 012 2v10a2 2 0 01-2 2h-9l-5 4v-4H4a2 2 0 01-2-2V5a2 2 0 012-2z"
      stroke={stroke}
      strokeWidth={1.5}
    />
    {[7, 12, 17].map(x => (
      <Circle key={x} cx={x} cy={10} r={1} fill={stroke} stroke={stroke} />
    ))}
  </Drawing>
);

/**
 * The even-odd rule turns the face, a subpath inside the hair, into a hole; without it the head
 * could fill in as one blot.
 */
export const WomanIcon = ({ width = 24, height = 24, fill = INK, stroke = INK }: IconProps) => (
  <Drawing box={BOX} width={width} height={height}>
    <Path
      d="M12 2a6 6 0 00-6 6c0 3-.5 5-1.5 6.5h15C18.5 13 18 11 18 8a6 6 0 00-6-6zM8.5 9c2-.3 3.7-1.3 4.5-2.8.5 1.2 1.4 2.2 2.5 2.8a3.5 4 0 01-7 0zM4 22c0-3 2-5.3 5.5-6l2.5 2.5 2.5-2.5c3.5.7 5.5 3 5.5 6z"
      fillRule="evenodd"
      fill={fill}
      stroke={stroke}
      strokeWidth={0.3}
    />
  </Drawing>
);

export function AudioIcon({ width, height, fill }: IconProps) {
  // The default comes from a hook, so it is applied in the body with ?? and can't be a parameter
  // default like those of the other icons.
  const { Icon_neutralUltraHigh } = useThemeColors();
  return (
    <Drawing box={[16, 17]} width={width} height={height}>
      <Path
        d="M8 1a2.7 2.7 0 00-2.7 2.7v4.1a2.7 2.7 0 005.4 0V3.7A2.7 2.7 0 008 1zM2.7 7.5H4a4 4.3 0 008 0h1.3a5.3 5.6 0 01-4.65 5.55v1.65H11V16H5v-1.3h2.35v-1.65A5.3 5.6 0 012.7 7.5z"
        fill={fill ?? Icon_neutralUltraHigh}
      />
    </Drawing>
  );
}

/**
 * The text lines come after the sheet so that they lie on top, and they stay white whatever the
 * fill. A white fill would hide them.
 */
export const ReportSafetyIssueIcon = ({ width, height, fill = colors.purple750 }: IconProps) => (
  <Drawing box={[20, 20]} width={width} height={height}>
    <Path d="M4 1.5h9.5l5 5V16a2.5 2.5 0 01-2.5 2.5H4A2.5 2.5 0 011.5 16V4A2.5 2.5 0 014 1.5z" fill={fill} />
    <Path d="M6 8.5h6M6 10.5h6.5M6 12.5h8" stroke="white" strokeWidth={1.5} strokeLinecap="round" />
  </Drawing>
);
