import { navigate } from '@/app/routes/navigate';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';

const texts = defineTexts({ ExitRideScreen: 'Go to home. Your ride goes on.' });

/** Leads home, where the running ride's pill leads back. */
export function ExitButton() {
  const t = useTranslate();
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  return (
    <Pressable
      testID="ride_confirmed_exit"
      eventName="ride_confirmed_exit"
      accessibilityRole="button"
      accessibilityLabel={t(texts.ExitRideScreen)}
      onPress={() => navigate('homeTab_homeScreen')}
      style={[
        theme.style('absolute w-11 h-11 rounded-full bg-surface items-center justify-center'),
        floatingShadow,
        { start: 16, top: Math.max(top, 16) },
      ]}
    >
      <LineIcon name="arrow-left" size={22} />
    </Pressable>
  );
}
