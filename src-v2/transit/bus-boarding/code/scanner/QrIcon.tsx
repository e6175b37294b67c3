import Svg, { Path } from 'react-native-svg';

/** A QR code, with its three corners. */
export const QrIcon = ({ fill = '#016ACD', size = 18 }: { fill?: string; size?: number }) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" aria-hidden>
    <Path
      fill={fill}
      fillRule="evenodd"
      d="M3 3h8v8H3zM5 5v4h4V5zM13 3h8v8h-8zM15 5v4h4V5zM3 13h8v8H3zM5 15v4h4v-4zM13 13h3v3h-3zM18 13h3v3h-3zM16 16h2v2h-2zM13 18h3v3h-3zM18 18h3v3h-3z"
    />
  </Svg>
);
