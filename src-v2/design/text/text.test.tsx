/*
 * Renders texts and prices and checks what reaches the screen: the merged style, the order of the
 * words and the direction marks around them. Styles are read flattened, as `Text` hands on nested
 * lists in which a later entry wins.
 */
import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { FadeIn } from 'react-native-reanimated';
import { CurrentLanguage } from '@/i18n/translate';
import { CurrencyText } from './CurrencyText';
import { Text } from './Text';

/**
 * `getByText` throws unless exactly one text matches, so the words within one render have to
 * differ.
 */
const styleOf = (text: string) => StyleSheet.flatten(screen.getByText(text).props.style);

test('a text stands in its style, which the caller’s and the script’s needs overrule', () => {
  render(
    <>
      <Text textKey="Cancel" type="body-subtext" />
      <Text textWithoutTranslation="Red" type="body-1" style={{ color: 'red' }} />
      <Text textWithoutTranslation="தமிழ்" type="body-1" />
    </>,
  );
  expect(styleOf('Cancel')).toMatchObject({ fontSize: 13, color: '#5B6777' });
  expect(styleOf('Red')).toMatchObject({ color: 'red', lineHeight: 20 });
  expect(styleOf('தமிழ்').color).toBe('#14171F');
  // Without `numberOfLines` the factor is 1.45: a font size of 14 would need 20.3, rounded up to
  // 21, which is more than the 20 of `body-1`.
  expect(styleOf('தமிழ்').lineHeight).toBeGreaterThan(20);
});

test('children follow the text, and motion changes nothing about it', () => {
  render(
    <>
      <Text textKey="Cancel">{' now'}</Text>
      <Text testID="bare">{'alone'}</Text>
      <Text textKey="Next" entering={FadeIn} accessible={false} />
    </>,
  );
  expect(screen.getByText('Cancel now')).toBeTruthy();
  expect(screen.getByTestId('bare')).toHaveTextContent('alone');
  // `entering` alone makes it an `Animated.Text`, which has to get the same other props.
  expect(screen.getByText('Next').props.accessible).toBe(false);
});

test('pieces of a text keep their order on an Arabic screen', () => {
  render(
    <CurrentLanguage value="ARABIC">
      <Text testID="found">
        <Text textWithoutTranslation="White" type="callout-1" />
        {'field'}
      </Text>
      <Text testID="cut" numberOfLines={1}>
        <Text textWithoutTranslation="White" type="callout-1" />
        {'field'}
      </Text>
    </CurrentLanguage>,
  );
  // Only the outer text adds marks, one pair around both pieces.
  expect(screen.getByTestId('found')).toHaveTextContent('\u200F\u2068Whitefield\u2069');
  // With `numberOfLines`, a Latin text gets no marks and is aligned right instead.
  expect(screen.getByTestId('cut')).toHaveTextContent('Whitefield');
});

test('a price takes the edition’s sign, and each sign the style of signs', () => {
  render(<CurrencyText text="₹120 or $2" textStyle={{ color: 'green' }} currencyStyle={{ fontSize: 9 }} />);
  expect(screen.getByText('₹120 or $2')).toBeTruthy();
  expect(styleOf('$')).toMatchObject({ color: 'green', fontSize: 9 });
  expect(styleOf('120 or ')).toMatchObject({ color: 'green' });
  expect(styleOf('120 or ').fontSize).not.toBe(9);
});
