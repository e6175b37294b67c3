import Svg, { Defs, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { HERO_HEIGHT } from '../sheet/home-layout';

const HOUSES =
  'M0 88V62h26V50h22v18h20V40h10V30h16v10h10v30h18V56h30v14h14V46h24V34h12v12h8v26h22V58l18-10 18 10v14h14V52h22v20h20V42h16v-8h14v8h8v30h18V60h16v28z';
const TREES =
  'M20 88a9 9 0 0114-8 10 10 0 0118 1 8 8 0 018 7zM330 88a9 9 0 0114-8 10 10 0 0118 1 8 8 0 018 7zM196 88a8 8 0 0112-7 9 9 0 0116 1 7 7 0 017 6z';

/** The city on the sheet's edge, with a bus on its way. The map shows through above the roofs. */
export const HeroBanner = () => (
  <Svg width="100%" height={HERO_HEIGHT} viewBox="0 0 402 229" preserveAspectRatio="xMidYMin slice">
    <Defs>
      <LinearGradient id="haze" x1="0" y1="0" x2="0" y2="1">
        <Stop offset="0" stopColor="#FFFFFF" stopOpacity={0} />
        <Stop offset="1" stopColor="#FFFFFF" stopOpacity={0.9} />
      </LinearGradient>
    </Defs>
    <Rect x={0} y={20} width={402} height={70} fill="url(#haze)" />
    <Path d={HOUSES} fill="#B9D3EE" />
    <Path
      d="M52 58h6v5h-6zM52 68h6v5h-6zM82 48h6v5h-6zM82 58h6v5h-6zM128 64h6v5h-6zM142 64h6v5h-6zM188 54h6v5h-6zM188 64h6v5h-6zM202 54h6v5h-6zM296 50h6v5h-6zM296 60h6v5h-6zM314 50h6v5h-6z"
      fill="#FFFFFF"
      opacity={0.85}
    />
    <Path d={TREES} fill="#79B48A" />
    <Path d="M236 56h74a8 8 0 018 7l3 16v7h-92V63a7 7 0 017-7z" fill="#E53935" />
    <Path
      d="M236 61h13v10h-13zM252 61h13v10h-13zM268 61h13v10h-13zM284 61h13v10h-13zM300 61h10l3 12h-13z"
      fill="#E8F3FD"
    />
    <Path d="M229 76h91v3h-91z" fill="#FFFFFF" />
    <Path d="M244 80a7 7 0 100 14 7 7 0 000-14zM302 80a7 7 0 100 14 7 7 0 000-14z" fill="#20252E" />
    <Path d="M244 84a3 3 0 100 6 3 3 0 000-6zM302 84a3 3 0 100 6 3 3 0 000-6z" fill="#FFFFFF" />
  </Svg>
);
