import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { KeyboardAvoidingView } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';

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
  const insets = useSafeAreaInsets();
  return (
    <KeyboardAvoidingView
      behavior="padding"
      style={[tailwind.style('flex-1 bg-white'), { paddingTop: insets.top }]}
    >
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={tailwind.style('px-6 pt-2 pb-6')}
        style={tailwind.style('flex-1')}
      >
        {top}
        <Text textKey={titleKey} type="title-800" accessibilityRole="header" />
        {descriptionKey && (
          <Text
            textKey={descriptionKey}
            args={descriptionArgs}
            type="subhead-2"
            style={tailwind.style('mt-2 text-neutral700')}
          />
        )}
        <View style={tailwind.style('mt-8')}>{children}</View>
      </ScrollView>
      <View style={[tailwind.style('px-6 pt-3'), { paddingBottom: insets.bottom }]}>{action}</View>
    </KeyboardAvoidingView>
  );
}
