import { useEffect, useState } from 'react';
import { Circle, Path } from 'react-native-svg';
import { Drawing } from '@/design/icons/Drawing';

const STEP_MS = 500;
const shades = ['#E5E6E8', '#D9DCD0', '#BBBEC5'];
const chevrons = [
  { x: 34, offset: 2 },
  { x: 42, offset: 0 },
  { x: 50, offset: 1 },
];

/** From a plain search to a boosted one: the darkest chevron runs towards the bolt. */
export function RetryIcon() {
  const [step, setStep] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => setStep(last => (last + shades.length - 1) % shades.length), STEP_MS);
    return () => clearInterval(timer);
  }, []);
  return (
    <Drawing box={[88, 28]} width={88} height={28}>
      <Circle cx={14} cy={14} r={14} fill="#E0E3E8" />
      <Path
        d="M13 17.5a4.5 4.5 0 100-9 4.5 4.5 0 000 9zM16.5 16.5l3 3"
        stroke="#7B8997"
        strokeWidth={2}
        strokeLinecap="round"
      />
      {chevrons.map(({ x, offset }) => (
        <Path
          key={x}
          d={`M${x} 9.5l4 4.5-4 4.5`}
          stroke={shades[(step + offset) % shades.length]}
          strokeWidth={2.03571}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      ))}
      <Circle cx={74} cy={14} r={14} fill="#14A255" />
      <Path d="M75.5 6l-7 9.5h4.5l-1 6.5 7.5-9.5h-5z" fill="#FFFFFF" />
    </Drawing>
  );
}
