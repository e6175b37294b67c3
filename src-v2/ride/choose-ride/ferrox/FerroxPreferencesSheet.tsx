/*
 * Shows the ride preferences as a sheet of switches, with a button to apply them and a checkbox to
 * keep them for later. All state and every action come from `usePreferencesDraft`, so this
 * component only connects them to controls.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { PreferenceItem } from '@/design/selection/PreferenceItem';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { preferenceTexts } from '../../preferences/preference-table';
import { CustomCheckbox } from '../../search/preferences/CustomCheckbox';
import { usePreferencesDraft } from '../../search/preferences/use-preferences-draft';
import { FerroxConfirmButton } from './FerroxConfirmButton';
import { EnteringRow, FerroxSheet } from './FerroxSheet';

export function FerroxPreferencesSheet() {
  const t = useTranslate();
  const theme = useTheme();
  // Two of the names are changed here to match the checkbox they serve: its value and its toggle.
  const {
    rows,
    toggle,
    remember: saveForFuture,
    toggleRemember: onSaveToggle,
    update,
    close,
  } = usePreferencesDraft();
  // Closing the sheet calls `close` and not `update`, so the two ways out stay separate. Each
  // switch passes its row's `id` to `toggle`, and every row but the first has a line above it.
  return (
    <FerroxSheet titleKey={preferenceTexts.Preferences} onClose={close}>
      <View>
        {rows.map(({ id, icon, titleKey, subtitleKey, value, disabled }, index) => (
          <EnteringRow key={id} index={index}>
            <PreferenceItem
              testID={`preference_${id}`}
              eventName="ferrox_toggle_switch"
              icon={<LineIcon name={icon} size={22} />}
              label={titleKey}
              subtitle={t(subtitleKey)}
              value={value}
              disabled={disabled}
              onToggle={() => toggle(id)}
              style={index > 0 && theme.style('border-t border-line')}
            />
          </EnteringRow>
        ))}
      </View>
      <FerroxConfirmButton testID="update_preferences" textKey={preferenceTexts.Update} onPress={update} />
      <CustomCheckbox
        testID="ferrox_save_preference_checkbox"
        isRound
        value={saveForFuture}
        onValueChange={onSaveToggle}
      />
    </FerroxSheet>
  );
}
