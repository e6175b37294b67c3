import { Circle, Ellipse, G, Path, Rect } from 'react-native-svg';
import { Scene } from './Scene';

/** A cab that reaches the rider’s door at night. */
export const SafeHomeScene = () => (
  <Scene>
    <Rect y={-150} width={412} height={610} fill="#242C54" />
    <Circle cx={150} cy={420} r={260} fill="#2B3460" />
    <Circle cx={306} cy={36} r={48} fill="#FFE9A8" />
    <Circle cx={326} cy={24} r={40} fill="#242C54" />
    <G fill="#fff">
      <Circle cx={96} cy={-36} r={2} />
      <Circle cx={196} cy={-20} r={1.6} />
      <Circle cx={236} cy={-84} r={2.2} />
      <Circle cx={372} cy={-70} r={1.8} />
      <Circle cx={48} cy={28} r={1.6} />
      <Circle cx={160} cy={44} r={2} />
      <Circle cx={60} cy={110} r={2} />
      <Circle cx={104} cy={168} r={1.6} />
      <Circle cx={150} cy={96} r={2.2} />
      <Circle cx={214} cy={140} r={1.6} />
      <Circle cx={246} cy={84} r={2} />
      <Circle cx={380} cy={178} r={1.8} />
      <Circle cx={28} cy={190} r={1.6} />
      <Circle cx={188} cy={190} r={1.4} />
    </G>
    <Path
      d="M0 270h34v-40h40v56h26v-70h36v50h40v-34h30v46h44v-62h38v54h34v-36h42v52h48v120H0z"
      fill="#3B467C"
    />
    <G fill="#FFD76A" opacity={0.75}>
      <Path d="M46 242h6v8h-6zM58 256h6v8h-6zM110 228h6v8h-6zM122 244h6v8h-6zM258 236h6v8h-6zM270 252h6v8h-6zM330 262h6v8h-6z" />
    </G>
    <G>
      <Path d="M236 284l78-58 78 58z" fill="#F75520" />
      <Path d="M236 284l78-58 78 58h-14l-64-47-64 47z" fill="#C93F12" />
      <Path d="M250 284h128v106H250z" fill="#FFE9C7" />
      <Path d="M344 240h16v26l-16-12z" fill="#C93F12" />
      <Path d="M268 302h36v34h-36z" fill="#FFC93C" />
      <Path d="M286 302v34M268 319h36" stroke="#fff" strokeWidth={4} />
      <Path d="M324 308a16 16 0 0 1 32 0v82h-32z" fill="#8A4B2A" />
      <Circle cx={349} cy={352} r={2.6} fill="#FFD506" />
      <Path d="M318 390h44v6h-44z" fill="#D8C3A0" />
      <Path d="M364 318h6v14h-6z" fill="#FFD506" />
      <Circle cx={367} cy={325} r={16} fill="#FFD506" opacity={0.25} />
    </G>
    <Path d="M234 392c-4-14 8-22 16-16 4-10 18-8 20 2 8-4 16 2 14 14z" fill="#2C8C62" />
    <Path d="M372 392c-2-12 8-18 14-12 4-8 18-6 18 4 8-2 12 4 10 8z" fill="#2C8C62" />
    <Rect y={390} width={412} height={10} fill="#8390B8" />
    <Rect y={400} width={412} height={100} fill="#161B36" />
    <Path
      d="M14 436h46M102 436h46M190 436h46M278 436h46M366 436h46"
      stroke="#fff"
      strokeWidth={4}
      strokeLinecap="round"
      opacity={0.55}
    />
    <Path
      d="M206 394V262c0-12 6-18 18-18"
      stroke="#10142A"
      strokeWidth={6}
      fill="none"
      strokeLinecap="round"
    />
    <Path d="M214 240h26l4 8h-32z" fill="#10142A" />
    <Path d="M214 248h28l34 146H176z" fill="#FFE9A8" opacity={0.16} />
    <G>
      <Ellipse cx={104} cy={424} rx={98} ry={8} fill="#0B0E1F" opacity={0.6} />
      <Path d="M204 384l132 18v22l-132-26z" fill="#FFF3C4" opacity={0.22} />
      <Path
        d="M14 388c0-14 8-20 24-22l10-2 22-24c5-6 10-8 18-8h40c9 0 15 3 21 9l22 23 18 3c12 2 17 8 17 20v16c0 6-3 9-9 9H22c-5 0-8-3-8-8z"
        fill="#fff"
      />
      <Path d="M14 392h192v12c0 6-3 8-9 8H22c-5 0-8-3-8-8z" fill="#E3E7F0" />
      <Path d="M62 364l17-18c3-4 6-5 11-5h16v23zM114 341h14c6 0 10 2 14 6l16 17h-44z" fill="#36426F" />
      <Circle cx={136} cy={356} r={7} fill="#B4764C" />
      <Path d="M129 354c0-8 12-11 15-3z" fill="#1D1512" />
      <Circle cx={92} cy={357} r={7} fill="#D99A6C" />
      <Path d="M85 360c-3-14 13-16 15-5-5 0-8-1-10-2z" fill="#2A1B14" />
      <Path d="M110 338v70" stroke="#D5DAE6" strokeWidth={2.5} />
      <Path d="M118 376h12M66 376h12" stroke="#B2B9C7" strokeWidth={3} strokeLinecap="round" />
      <Path d="M84 324h36l4 8H80z" fill="#FFD506" />
      <Path d="M198 378l8 4v8h-10z" fill="#FFE9A8" />
      <Path d="M14 382h8v10h-8z" fill="#EA4848" />
      <Circle cx={54} cy={410} r={18} fill="#10142A" />
      <Circle cx={54} cy={410} r={8} fill="#B2B9C7" />
      <Circle cx={168} cy={410} r={18} fill="#10142A" />
      <Circle cx={168} cy={410} r={8} fill="#B2B9C7" />
    </G>
    <G>
      <Path d="M104 226l34 12v24c0 22-14 36-34 44-20-8-34-22-34-44v-24z" fill="#FFD506" />
      <Path d="M104 226l34 12v24c0 22-14 36-34 44z" fill="#F2C500" />
      <Path
        d="M90 264l10 11 20-22"
        stroke="#14171F"
        strokeWidth={7}
        fill="none"
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </G>
  </Scene>
);
