import { Circle, G, Path } from 'react-native-svg';

/** One car between the cab and the train's end, with its riders. */
const Car = ({ behind }: { behind: number }) => (
  <G transform={`translate(${-180 * behind} 0)`}>
    <Path
      d="M58 198h30v62H58zM92 198h30v62H92zM138 198h84a6 6 0 0 1 6 6v14a6 6 0 0 1-6 6h-84a6 6 0 0 1-6-6v-14a6 6 0 0 1 6-6z"
      fill="#23304A"
    />
    <Path d="M62 203h22v22H62zM96 203h22v22H96z" fill="#8CC8EE" />
    <Path d="M62 230h22v26H62zM96 230h22v26H96z" fill="#D7DEE7" />
    <Circle cx={152} cy={212} r={6} fill="#B4764C" />
    <Path d="M142 224c0-6 4-8 10-8s10 2 10 8z" fill="#FFD506" />
    <Circle cx={174} cy={213} r={5.5} fill="#E2B08A" />
    <Path d="M165 224c0-5 4-7 9-7s9 2 9 7z" fill="#2FA36B" />
    <Circle cx={206} cy={212} r={6} fill="#D99A6C" />
    <Path d="M196 224c0-6 4-8 10-8s10 2 10 8z" fill="#F75520" />
    <Path d="M48 182v78" stroke="#B9C3CF" strokeWidth={2} />
  </G>
);

/** Three cars that drive to the right; the last one ends far beyond a picture's edge. */
export const MetroTrain = () => (
  <G>
    <Path d="M-310 182h558c44 0 76 26 92 62 4 9-1 16-11 16H-310z" fill="#fff" />
    <Path d="M-310 236h648c4 8 6 12 3 18-2 4-7 6-12 6H-310z" fill="#6B3FD4" />
    <Path d="M-310 228h644l4 8H-310z" fill="#FFD506" />
    <Path d="M-310 182h558c14 0 27 3 38 8H-310z" fill="#CBD3DE" />
    <Car behind={0} />
    <Car behind={1} />
    <Car behind={2} />
    <Path d="M244 198h14c26 2 44 12 56 30h-70a6 6 0 0 1-6-6v-18a6 6 0 0 1 6-6z" fill="#23304A" />
    <Path d="M316 244h14l4 8h-14z" fill="#FFF7D1" />
  </G>
);
