import { Circle, Ellipse, G, Path, Rect } from 'react-native-svg';
import { Scene } from './Scene';

/** An auto-rickshaw on its way through the morning city. */
export const CityScene = () => (
  <Scene>
    <Rect y={-150} width={412} height={610} fill="#FFF3C4" />
    <Circle cx={296} cy={96} r={80} fill="#FFD506" />
    <Path d="M118 78h66a14 14 0 0 0 0-28 22 22 0 0 0-42-6 17 17 0 0 0-24 34z" fill="#fff" />
    <Path d="M266 -34h52a11 11 0 0 0 0-22 18 18 0 0 0-34-5 14 14 0 0 0-18 27z" fill="#fff" />
    <Path
      d="M0 250h36v-40h30v24h26v-66l18-18 18 18v50h26v-30h40v46h24v-76h34v52h28v-28h36v54h30v-34h40v24h26v200H0z"
      fill="#FFE794"
    />
    <Path
      d="M0 292h30v-50h44v34h22v-24h46v-20a24 24 0 0 1 48 0v50h26v-32h50v22h30v-48h44v56h26v-24h46v160H0z"
      fill="#FFD45C"
    />
    <G fill="#FFF3C4">
      <Path d="M40 256h8v12h-8zM56 256h8v12h-8zM108 266h8v12h-8zM124 266h8v12h-8zM228 264h8v12h-8zM244 264h8v12h-8zM306 240h8v12h-8zM322 240h8v12h-8zM306 262h8v12h-8zM322 262h8v12h-8zM380 270h8v12h-8zM396 270h8v12h-8z" />
    </G>
    <G>
      <Path d="M28 392v-62" stroke="#8A5A2B" strokeWidth={7} strokeLinecap="round" />
      <Circle cx={28} cy={312} r={32} fill="#2FA36B" />
      <Circle cx={44} cy={330} r={22} fill="#248A59" />
    </G>
    <G>
      <Path d="M376 392v-70" stroke="#8A5A2B" strokeWidth={7} strokeLinecap="round" />
      <Circle cx={376} cy={300} r={36} fill="#2FA36B" />
      <Circle cx={358} cy={322} r={24} fill="#248A59" />
    </G>
    <Rect y={386} width={412} height={10} fill="#E7DDB8" />
    <Rect y={396} width={412} height={100} fill="#2B2F3A" />
    <Path
      d="M14 432h46M102 432h46M190 432h46M278 432h46M366 432h46"
      stroke="#FFD506"
      strokeWidth={5}
      strokeLinecap="round"
    />
    <G>
      <Ellipse cx={212} cy={414} rx={122} ry={9} fill="#14171F" opacity={0.35} />
      <Path d="M118 268h176l10 52-12 62H124z" fill="#3A4152" />
      <Path d="M134 330h44a8 8 0 0 1 8 8v34h-56v-38z" fill="#7A4B2C" />
      <Path d="M122 300h28a8 8 0 0 1 8 8v30h-36z" fill="#8F5A36" />
      <G>
        <Path d="M158 340c0-22 8-32 22-32s22 10 22 32l-2 6h-42z" fill="#F75520" />
        <Path d="M164 336h40a8 8 0 0 1 8 8v34h-14v-26h-34z" fill="#3551B5" />
        <Path d="M174 300h12v12h-12z" fill="#C98A5E" />
        <Circle cx={180} cy={292} r={13} fill="#D99A6C" />
        <Path
          d="M166 296c-4-18 6-24 16-23 8 1 12 6 11 12-8 0-14-2-18-4 0 6-1 10-3 13l-2 12c-4-1-4-6-4-10z"
          fill="#2A1B14"
        />
      </G>
      <G>
        <Path d="M228 346c0-24 8-34 22-34s20 10 20 30v8h-42z" fill="#C9A45C" />
        <Path d="M244 302h12v12h-12z" fill="#9E6640" />
        <Circle cx={250} cy={294} r={13} fill="#B4764C" />
        <Path d="M237 293c-2-14 6-20 15-19 8 0 12 5 11 11-8-1-16 0-20 2l-2 8z" fill="#1D1512" />
        <Path d="M256 324l30 12" stroke="#C9A45C" strokeWidth={10} strokeLinecap="round" />
        <Circle cx={289} cy={337} r={5} fill="#B4764C" />
        <Path d="M232 346h34a8 8 0 0 1 8 8v24h-14v-16h-28z" fill="#4A5060" />
      </G>
      <Path d="M216 268v108" stroke="#FFD506" strokeWidth={6} />
      <Path d="M284 262l22 56h-24l-12-56z" fill="#CFEAF7" opacity={0.75} />
      <Path d="M282 260l24 60" stroke="#14171F" strokeWidth={6} strokeLinecap="round" />
      <Path d="M110 272c-2-26 12-40 38-40h104c20 0 32 12 38 36l1 6H110z" fill="#FFD506" />
      <Path d="M110 266h180l2 10H110z" fill="#14171F" />
      <Path d="M140 240h96" stroke="#FFEC8A" strokeWidth={5} strokeLinecap="round" />
      <Path d="M108 322h52l16 20v50h-60c-8 0-12-6-12-14z" fill="#148F4E" />
      <Path d="M108 322h52l8 10h-62z" fill="#FFD506" />
      <Path d="M170 376h110v16H170z" fill="#0F7A42" />
      <Path d="M290 316c20 4 34 22 38 46 2 16-4 30-16 30h-42l4-44c2-16 4-30 16-32z" fill="#148F4E" />
      <Path d="M292 316c14 3 24 12 30 26h-44c2-14 4-24 14-26z" fill="#FFD506" />
      <Circle cx={322} cy={354} r={8} fill="#FFF7D1" stroke="#14171F" strokeWidth={3} />
      <Path d="M118 356h26v9h-26z" fill="#FFF7D1" opacity={0.9} />
      <G>
        <Circle cx={146} cy={394} r={21} fill="#14171F" />
        <Circle cx={146} cy={394} r={9} fill="#B2B9C7" />
        <Circle cx={146} cy={394} r={3.5} fill="#14171F" />
      </G>
      <Path d="M276 392c2-18 12-26 26-26s24 10 26 26z" fill="#14171F" />
      <G>
        <Circle cx={302} cy={396} r={19} fill="#14171F" />
        <Circle cx={302} cy={396} r={8} fill="#B2B9C7" />
        <Circle cx={302} cy={396} r={3} fill="#14171F" />
      </G>
    </G>
  </Scene>
);
