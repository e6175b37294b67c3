/*
 * Draws one input for a national number, with a button in front that shows the country's flag and
 * dialling code. It holds no state: the digits come in through the props, typed text goes out
 * through onChangeText, and a press on the prefix only calls onChooseCountry. Whether the digits
 * fit the country is decided elsewhere and arrives as hasError. Because the field props are spread
 * last, a value, style or prefix given there replaces the one set here instead of being merged
 * with it.
 */
import type { ComponentProps, ReactNode } from 'react';
import type { Country } from '@/config/countries';
import { LineIcon } from '@/design/icons/LineIcon';
import { InputField } from '@/design/inputs/InputField';
import { leftToRight } from '@/design/layout/left-to-right';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';

interface PhoneFieldProps {
  digits: string;
  /**
   * Used for the flag, the dialling code and the spoken label only; the digits aren't checked
   * against it here.
   */
  country: Country;
  hasError: boolean;
  autoFocus?: boolean;
  /**
   * Receives the text as it was typed or pasted, spaces and dialling code included, so the
   * receiver has to reduce it to digits.
   */
  onChangeText: (text: string) => void;
  onChooseCountry: () => void;
  onSubmit?: () => void;
  suffix?: ReactNode;
  /** Further properties of the input, which win over the field's own. */
  field?: ComponentProps<typeof InputField>;
}

/** A national number beside the country that it belongs to. */
export const PhoneField = ({
  digits,
  country,
  hasError,
  autoFocus,
  onChangeText,
  onChooseCountry,
  onSubmit,
  suffix,
  field,
}: PhoneFieldProps) => {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <InputField
      type="secondary"
      testID="mobile-number"
      accessibleLabel={t('MobileNumber')}
      value={digits}
      hasError={hasError}
      onChangeText={onChangeText}
      onSubmitEditing={onSubmit}
      // Keeps the keyboard open, so that a refused number can be corrected at once.
      blurOnSubmit={false}
      suffix={suffix}
      keyboardType="phone-pad"
      autoComplete="tel-national"
      autoFocus={autoFocus}
      maxLength={15}
      containerStyle={[theme.style('h-16 pl-1'), leftToRight]}
      style={theme.style('subhead')}
      prefix={
        <Pressable
          testID="choose-country"
          eventName="choose-country"
          accessibilityRole="button"
          accessibilityLabel={`${country.name}, ${country.dialCode}`}
          onPress={onChooseCountry}
          style={theme.style('flex-row items-center gap-2 pl-3 pr-3 h-8 border-r border-line')}
        >
          <Text textWithoutTranslation={country.flag} type="title-3" />
          <Text textWithoutTranslation={country.dialCode} type="subhead-1" />
          <LineIcon name="chevron-down" size={16} color={theme.faint} />
        </Pressable>
      }
      {...field}
    />
  );
};
