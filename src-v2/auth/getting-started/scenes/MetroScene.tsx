import { Circle, Ellipse, G, Path, Rect } from 'react-native-svg';
import { Scene } from './Scene';

/** A metro above the street, a bus below. */
export const MetroScene = () => (
  <Scene>
    <Rect width={412} height={460} fill="#DDF1FF" />
    <Circle cx={92} cy={120} r={40} fill="#FFE37A" />
    <Path d="M252 108h74a15 15 0 0 0 0-30 24 24 0 0 0-46-7 19 19 0 0 0-28 37z" fill="#fff" />
    <Path d="M20 178h50a11 11 0 0 0 0-22 18 18 0 0 0-34-5 14 14 0 0 0-16 27z" fill="#fff" />
    <Path
      d="M0 230h26v-44h38v30h22v-52h12v-18h10v18h12v66h30v-34h38v50h20v-84l22-16 22 16v70h30v-40h36v54h24v-30h32v24h38v240H0z"
      fill="#BFE3FB"
    />
    <Path d="M0 262h40v-36h44v50h30v-30h52v38h24v-56h44v44h36v-28h50v36h30v-44h62v224H0z" fill="#9CD0F2" />
    <G fill="#DDF1FF">
      <Path d="M50 238h8v10h-8zM66 238h8v10h-8zM200 240h8v10h-8zM216 240h8v10h-8zM282 256h8v10h-8zM300 256h8v10h-8zM364 250h8v10h-8zM382 250h8v10h-8z" />
    </G>
    <Path d="M0 392h412v68H0z" fill="#2B2F3A" />
    <Path d="M0 384h412v10H0z" fill="#C7D6E2" />
    <Path
      d="M14 436h46M102 436h46M190 436h46M278 436h46M366 436h46"
      stroke="#fff"
      strokeWidth={4}
      strokeLinecap="round"
      opacity={0.8}
    />
    <G>
      <Path d="M42 388c2-30 0-50-6-70" stroke="#8A5A2B" strokeWidth={7} strokeLinecap="round" fill="none" />
      <Path
        d="M36 318c-16-12-30-8-36 4 12-6 24-6 36-4zm0 0c-8-18-24-22-34-14 14 0 24 6 34 14zm0 0c4-18 18-26 30-20-14 2-22 10-30 20zm0 0c16-12 32-8 36 6-12-8-24-8-36-6zm0 0c12-2 22 8 20 22-4-12-10-18-20-22z"
        fill="#2FA36B"
      />
    </G>
    <Path d="M92 300h40l-6 92H98zM280 300h40l-6 92h-28z" fill="#B7C0CC" />
    <Path d="M112 300h20l-6 92h-14zM300 300h20l-6 92h-14z" fill="#9FAAB8" />
    <Path d="M74 286h76l-10 18H84zM262 286h76l-10 18h-56z" fill="#AAB4C2" />
    <Path d="M0 268h412v20H0z" fill="#D3DAE3" />
    <Path d="M0 284h412v6H0z" fill="#97A3B2" />
    <Path d="M0 262h412v7H0z" fill="#6F7B8A" />
    <G>
      <Path d="M-10 182h258c44 0 76 26 92 62 4 9-1 16-11 16H-10z" fill="#fff" />
      <Path d="M-10 236h348c4 8 6 12 3 18-2 4-7 6-12 6H-10z" fill="#6B3FD4" />
      <Path d="M-10 228h344l4 8H-10z" fill="#FFD506" />
      <Path d="M-10 182h258c14 0 27 3 38 8H-10z" fill="#CBD3DE" />
      <G fill="#23304A">
        <Path d="M2 198h34a6 6 0 0 1 6 6v14a6 6 0 0 1-6 6H2zM58 198h30v62H58zM92 198h30v62H92zM138 198h40a6 6 0 0 1 6 6v14a6 6 0 0 1-6 6h-40a6 6 0 0 1-6-6v-14a6 6 0 0 1 6-6zM200 198h24v62h-24z" />
        <Path d="M244 198h14c26 2 44 12 56 30h-70a6 6 0 0 1-6-6v-18a6 6 0 0 1 6-6z" />
      </G>
      <G fill="#8CC8EE">
        <Path d="M62 203h22v22H62zM96 203h22v22H96zM204 203h16v22h-16z" />
      </G>
      <G fill="#D7DEE7">
        <Path d="M62 230h22v26H62zM96 230h22v26H96zM204 230h16v26h-16z" />
      </G>
      <G>
        <Circle cx={18} cy={212} r={6} fill="#D99A6C" />
        <Path d="M8 224c0-6 4-8 10-8s10 2 10 8z" fill="#F75520" />
        <Circle cx={150} cy={212} r={6} fill="#B4764C" />
        <Path d="M140 224c0-6 4-8 10-8s10 2 10 8z" fill="#FFD506" />
        <Circle cx={170} cy={213} r={5.5} fill="#E2B08A" />
        <Path d="M161 224c0-5 4-7 9-7s9 2 9 7z" fill="#2FA36B" />
      </G>
      <Path d="M316 244h14l4 8h-14z" fill="#FFF7D1" />
      <Path d="M48 182v78M130 182v78" stroke="#B9C3CF" strokeWidth={2} />
    </G>
    <G transform="translate(184 0)">
      <Ellipse cx={96} cy={424} rx={88} ry={7} fill="#14171F" opacity={0.35} />
      <Path
        d="M14 340h146c14 0 20 8 22 20l4 30c1 10-3 18-14 18H14c-6 0-10-4-10-10v-48c0-6 4-10 10-10z"
        fill="#F75520"
      />
      <Path d="M4 382h182v10H4z" fill="#fff" />
      <Path d="M16 350h26v22H16zM48 350h26v22H48zM80 350h26v22H80z" fill="#23304A" />
      <Path d="M114 350h20v56h-20z" fill="#8CC8EE" />
      <Path d="M142 350h18c9 0 13 6 14 13l2 13h-34z" fill="#8CC8EE" />
      <Circle cx={46} cy={408} r={15} fill="#14171F" />
      <Circle cx={46} cy={408} r={6} fill="#B2B9C7" />
      <Circle cx={152} cy={408} r={15} fill="#14171F" />
      <Circle cx={152} cy={408} r={6} fill="#B2B9C7" />
      <Path d="M180 394h7v8h-6z" fill="#FFF7D1" />
    </G>
  </Scene>
);
