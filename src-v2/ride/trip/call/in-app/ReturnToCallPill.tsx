/*
 * Renders a button while a call is minimised, and nothing otherwise. Pressing it clears
 * isMinimised in the store, which hides the button and lets the call screen render again.
 */
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { callTexts } from '../call-texts';
import { changeCall, selectVoiceCall } from './call-slice';

/** Tells that a minimised call goes on, and brings it back. */
export function ReturnToCallPill() {
  const theme = useTheme();
  const isShown = useAppSelector(state => {
    const { isMinimised, callState } = selectVoiceCall(state);
    // A minimised call that still rings counts, as its callState is 'idle'. Being a plain boolean,
    // the result renders the pill again only when it flips, not when the call is muted, for
    // instance.
    return isMinimised && callState !== 'disconnected';
  });
  if (!isShown) return null;
  return (
    <Pressable
      testID="call_return"
      accessibilityRole="button"
      onPress={() => changeCall({ isMinimised: false })}
      style={[
        theme.style('self-center flex-row items-center gap-2 h-11 px-4 rounded-full bg-success'),
        floatingShadow,
      ]}
    >
      <LineIcon name="phone" size={18} color={theme.onInverse} />
      <Text textKey={callTexts.ReturnToCall} type="body-1" tone="onInverse" />
    </Pressable>
  );
}
