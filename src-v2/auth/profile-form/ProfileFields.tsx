/*
 * Draws the name and e-mail fields of the profile form, each with its label, input and error. The
 * values and change handlers come from the parent. The e-mail field can also carry the button and
 * code cells that prove the address.
 */
import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { FieldError } from '@/design/inputs/FieldError';
import { InputField } from '@/design/inputs/InputField';
import { tailwind } from '@/design/styling/utility-classes';
import { useTranslate } from '@/i18n/translate';
import { ProofButton, ProofCode } from './ChannelProof';
import { FieldLabel } from './FieldLabel';

/**
 * What the parent may set on an input. The rest is fixed by each field, and stands after the
 * spread so that it wins.
 */
type FieldProps = Pick<
  ComponentProps<typeof InputField>,
  'value' | 'onChangeText' | 'autoFocus' | 'selectTextOnFocus'
> & { error: ComponentProps<typeof FieldError>['error'] };

export function NameField({ error, ...input }: FieldProps) {
  const t = useTranslate();
  return (
    <View>
      <FieldLabel textKey="FullName" />
      <InputField
        {...input}
        type="secondary"
        testID="full-name"
        placeholder={t('FullNamePlaceholder')}
        accessibleLabel={t('FullName')}
        hasError={!!error}
        autoComplete="name"
        autoCapitalize="words"
      />
      <FieldError error={error} style={tailwind.style('mt-3')} />
    </View>
  );
}

interface EmailFieldProps extends FieldProps {
  /** Lets the rider prove the address with a code. */
  proof?: ComponentProps<typeof ProofButton> & ComponentProps<typeof ProofCode>;
  /**
   * Holds back only the button. ProofCode stays, so a code that is already awaited can still be
   * typed while the address is being edited.
   */
  offersProof?: boolean;
}

/**
 * Without proof this is a plain field: neither the button nor the code cells are drawn.
 */
export function EmailField({ error, proof, offersProof = true, ...input }: EmailFieldProps) {
  const t = useTranslate();
  return (
    <View>
      <FieldLabel textKey="EmailOptional" />
      <InputField
        {...input}
        type="secondary"
        testID="email"
        placeholder={t('EmailPlaceholder')}
        accessibleLabel={t('EmailOptional')}
        hasError={!!error}
        keyboardType="email-address"
        autoComplete="email"
        autoCapitalize="none"
        suffix={proof && offersProof && <ProofButton {...proof} />}
      />
      <FieldError error={error} style={tailwind.style('mt-3')} />
      {proof && <ProofCode {...proof} />}
    </View>
  );
}
