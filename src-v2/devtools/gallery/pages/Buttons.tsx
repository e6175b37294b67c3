/*
 * Lays out the button controls by type, size and state, with the header and back button at the
 * end. Nearly all handlers do nothing, since only the look and the press feedback matter here. The
 * one piece of state is `isLoading`, which three buttons share and the "Switch" link turns over.
 */
import { type ComponentProps, useState } from 'react';
import { View } from 'react-native';
import { BackButton } from '@/design/button/BackButton';
import { Button } from '@/design/button/Button';
import { Header } from '@/design/header/Header';
import { LineIcon } from '@/design/icons/LineIcon';
import { CustomButton } from '@/design/spare/CustomButton';
import { useTheme } from '@/design/theme/theme';
import { Specimens } from '../Specimens';

type ButtonProps = ComponentProps<typeof Button>;
/**
 * `NonNullable` removes the `undefined` that an optional prop brings along. The compiler rejects a
 * name that `Button` doesn't know, but it doesn't notice one that is absent, so a new type must be
 * added here by hand. The same goes for `sizes`.
 */
const types: NonNullable<ButtonProps['type']>[] = [
  'primary',
  'secondary',
  'secondary-inverse',
  'secondary-danger',
  'danger',
  'clear',
  'link',
];
const sizes: NonNullable<ButtonProps['size']>[] = ['sm', 'md', 'lg', 'xl'];
/**
 * Given to the buttons that are shown at rest; those in the `disabled` column get no handler.
 */
const nothing = () => undefined;

export function Buttons() {
  const theme = useTheme();
  // Starts as true, so the loading look is there as soon as the page opens. The first press on
  // "Switch" makes it false and shows the same three buttons at rest, the next one brings the
  // loading look back.
  const [isLoading, setIsLoading] = useState(true);
  // Each type takes a row of two equal halves, enabled on the left and disabled on the right. The
  // four sizes are mapped twice, which gives eight buttons; their keys may repeat because React
  // compares keys only within one array.
  return (
    <>
      <Specimens title="Types, at rest and switched off">
        {types.map(type => (
          <View key={type} style={theme.style('flex-row gap-3')}>
            <View style={theme.style('flex-1')}>
              <Button type={type} text={type} onPress={nothing} />
            </View>
            <View style={theme.style('flex-1')}>
              <Button type={type} text={type} disabled />
            </View>
          </View>
        ))}
      </Specimens>
      <Specimens title="Sizes" inRows>
        {sizes.map(size => (
          <Button key={size} size={size} text={`Size ${size}`} onPress={nothing} />
        ))}
        {sizes.map(size => (
          <Button key={size} size={size} type="secondary" text={`Size ${size}`} onPress={nothing} />
        ))}
      </Specimens>
      <Specimens title="Loading, with icons, in a colour of its own">
        <Button text="Pay" isLoading={isLoading} onPress={nothing} />
        <Button type="secondary" text="Pay" isLoading={isLoading} />
        <Button size="md" text="Send the code again" isLoading={isLoading} />
        <Button type="link" text="Switch" onPress={() => setIsLoading(!isLoading)} />
        <Button
          text="Call driver"
          prefix={<LineIcon name="phone" size={20} color={theme.onPrimary} />}
          onPress={nothing}
        />
        <Button text="Book" bgColor={theme.accent} textColor={theme.text} onPress={nothing} />
      </Specimens>
      <Specimens title="Custom button, back button">
        <CustomButton
          buttonTextKey="Next"
          bgColor={theme.text}
          textColor={theme.onPrimary}
          onClick={nothing}
        />
        <CustomButton buttonTextKey="Next" loading height={48} borderWidth={1} borderColor={theme.line} />
        <BackButton onPress={nothing} />
      </Specimens>
      <Specimens title="Header">
        <Header onBackPress={nothing} title="My rides" />
        <Header
          onBackPress={nothing}
          title="A title that is much too long for one line"
          compactTitle
          showNextView
          nextViewTextKey="Help"
          nextViewOnPress={nothing}
        />
      </Specimens>
    </>
  );
}
