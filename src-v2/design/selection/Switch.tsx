import { View } from 'react-native';
import Animated, { LinearTransition } from 'react-native-reanimated';
import { ActivityIndicator } from '../loading/ActivityIndicator';
import { useTheme } from '../theme/theme';

const moving = LinearTransition.springify().mass(1).damping(15).stiffness(200);

interface SwitchProps {
  isOn: boolean;
  activeColor?: string;
  /** Turns a wheel in the knob. */
  isBusy?: boolean;
}

/** How a switch looks. The row around it takes the press, with role "switch" and `aria-checked`. */
export const Switch = ({ isOn, activeColor, isBusy }: SwitchProps) => {
  const theme = useTheme();
  return (
    <View
      aria-hidden
      style={[
        theme.style('w-[51px] h-[30px] p-[3px] rounded-full', isOn ? 'items-end' : 'items-start'),
        { backgroundColor: isOn ? (activeColor ?? theme.primary) : theme.faint },
      ]}
    >
      <Animated.View
        layout={moving}
        style={[
          theme.style('w-6 h-6 items-center justify-center rounded-full bg-surface'),
          { boxShadow: '0 1px 3px rgba(20, 23, 31, 0.25)' },
        ]}
      >
        {isBusy && <ActivityIndicator size={16} color={theme.muted} />}
      </Animated.View>
    </View>
  );
};
