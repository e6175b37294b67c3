import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { Screen } from '../screen/Screen';
import { tailwind } from '../styling/utility-classes';

interface FormScreenProps {
  top?: ReactNode;
  titleKey: AnyTextKey;
  descriptionKey?: AnyTextKey;
  descriptionArgs?: readonly TranslationArg[];
  children: ReactNode;
  /** The one thing to do next. It stays in reach above the keyboard. */
  action: ReactNode;
}

/** The frame of every step of onboarding: a question, its fields, one action. */
export function FormScreen({
  top,
  titleKey,
  descriptionKey,
  descriptionArgs,
  children,
  action,
}: FormScreenProps) {
  return (
    <Screen header={null} isPadded={false} footer={<View style={tailwind.style('px-2')}>{action}</View>}>
      <View style={tailwind.style('px-6 pt-2')}>
        {top}
        <Text textKey={titleKey} type="title-800" accessibilityRole="header" />
        {descriptionKey && (
          <Text
            textKey={descriptionKey}
            args={descriptionArgs}
            type="subhead-2"
            tone="muted"
            style={tailwind.style('mt-2')}
          />
        )}
        <View style={tailwind.style('mt-8')}>{children}</View>
      </View>
    </Screen>
  );
}
