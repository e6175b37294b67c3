import { SafeAreaView as KitSafeAreaView, type SafeAreaViewProps } from 'react-native-safe-area-context';

/** Leaves room only at the edges that are asked for. */
export const SafeAreaView = ({ edges = [], ...rest }: SafeAreaViewProps) => (
  <KitSafeAreaView edges={edges} {...rest} />
);
