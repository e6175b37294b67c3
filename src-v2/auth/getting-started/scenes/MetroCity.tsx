import { Circle, G, Path, Rect } from 'react-native-svg';

/** A city with a metro line above its street, before anything moves on them. */
export const MetroCity = () => (
  <>
    <Rect y={-150} width={412} height={610} fill="#DDF1FF" />
    <Circle cx={104} cy={62} r={54} fill="#FFE37A" />
    <Path d="M252 34h74a15 15 0 0 0 0-30 24 24 0 0 0-46-7 19 19 0 0 0-28 37z" fill="#fff" />
    <Path d="M36 122h50a11 11 0 0 0 0-22 18 18 0 0 0-34-5 14 14 0 0 0-16 27z" fill="#fff" />
    <Path d="M214 -44h50a11 11 0 0 0 0-22 18 18 0 0 0-34-5 14 14 0 0 0-16 27z" fill="#fff" opacity={0.8} />
    <Path
      d="M0 230h26v-44h38v30h22v-52h12v-18h10v18h12v66h30v-34h38v50h20v-84l22-16 22 16v70h30v-40h36v54h24v-30h32v24h38v240H0z"
      fill="#BFE3FB"
    />
    <Path d="M0 262h40v-36h44v50h30v-30h52v38h24v-56h44v44h36v-28h50v36h30v-44h62v224H0z" fill="#9CD0F2" />
    <G fill="#DDF1FF">
      <Path d="M50 238h8v10h-8zM66 238h8v10h-8zM200 240h8v10h-8zM216 240h8v10h-8zM282 256h8v10h-8zM300 256h8v10h-8zM364 250h8v10h-8zM382 250h8v10h-8z" />
    </G>
    <Path d="M0 392h412v104H0z" fill="#2B2F3A" />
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
  </>
);
