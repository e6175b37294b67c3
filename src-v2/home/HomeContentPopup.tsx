import { GlimraInAppPopup } from '@glimra';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useConfigContext } from '@/config/ui-config/ConfigProvider';

/** The operator's pop-up, only while the home is at rest: it never covers a search or another screen. */
export function HomeContentPopup() {
  const isAtRest = useAppSelector(selectBottomSheetStage) === BottomSheetStage.Home;
  const isInFront = useIsInFront();
  const themeColors = useConfigContext().get('themeColors');
  return (
    <GlimraInAppPopup
      screen="Home"
      enabled={isAtRest && isInFront}
      metadata={{
        buttonBackgroundColor: themeColors.Modal_primary_button_bg_color,
        buttonTextColor: themeColors.Modal_primary_button_text_color,
      }}
    />
  );
}
