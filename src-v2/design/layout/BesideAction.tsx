import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

interface BesideActionProps {
  children: ReactNode;
  action: ReactNode;
  /** The least width that the content needs. */
  room?: number;
  style?: StyleProp<ViewStyle>;
}

/** Content and its button in one row. Where a long label leaves too little room, the button goes below. */
export const BesideAction = ({ children, action, room = 160, style }: BesideActionProps) => (
  <View style={[{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 }, style]}>
    {/* In a shared row nearly all room that is left goes to the content; alone in its
        row, the button fills it. */}
    <View style={{ flexGrow: 1000, flexShrink: 1, flexBasis: room }}>{children}</View>
    {!!action && <View style={{ flexGrow: 1 }}>{action}</View>}
  </View>
);
