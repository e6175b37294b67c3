import { View } from 'react-native';
import Animated, { LinearTransition } from 'react-native-reanimated';
import { tailwind } from '../styling/utility-classes';
import { colors } from '../tokens/colors';

const moving = LinearTransition.springify().mass(1).damping(15).stiffness(200);

interface SwitchProps {
  isOn: boolean;
  activeColor?: string;
}

/** How a switch looks. The row around it takes the press, with role "switch" and `aria-checked`. */
export const Switch = ({ isOn, activeColor = colors.neutral900 }: SwitchProps) => (
  <View
    aria-hidden
    style={[
      tailwind.style('w-[51px] h-[30px] p-[3px] rounded-full', isOn ? 'items-end' : 'items-start'),
      { backgroundColor: isOn ? activeColor : colors.neutral500 },
    ]}
  >
    <Animated.View
      layout={moving}
      style={[
        tailwind.style('w-6 h-6 rounded-full bg-white'),
        { boxShadow: '0 1px 3px rgba(20, 23, 31, 0.25)' },
      ]}
    />
  </View>
);
