import { Pressable, Text, View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';

interface SwitchRowProps {
  label: string;
  hint?: string;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
}

export const SwitchRow = ({ label, hint, isOn, onChange }: SwitchRowProps) => (
  <Pressable
    accessibilityRole="switch"
    aria-checked={isOn}
    onPress={() => onChange(!isOn)}
    style={tailwind.style('flex-row items-center gap-3 py-1')}
  >
    <View style={tailwind.style('flex-1')}>
      <Text style={tailwind.style('text-sm font-medium text-neutral900')}>{label}</Text>
      {hint && <Text style={tailwind.style('text-xs font-regular text-neutral700')}>{hint}</Text>}
    </View>
    <View style={tailwind.style('w-9 h-5 rounded-full p-0.5', isOn ? 'bg-neutral900' : 'bg-neutral400')}>
      <View style={tailwind.style('w-4 h-4 rounded-full bg-white', isOn && 'ml-4')} />
    </View>
  </Pressable>
);
