/*
 * Checks the colours of the editions in two ways. The contrast tests resolve each look straight
 * from the default config and measure its tones on the grounds that `groundsOfTone` promises. The
 * screen test goes through the store and both providers, and changes the edition while a chip is
 * mounted. That change stays in the shared store, but the last test doesn't read it.
 */
import { act, render, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { ConfigProvider } from '@/config/ui-config/ConfigProvider';
import { defaultAppConfig } from '@/config/ui-config/raw-config';
import { resolveConfig } from '@/config/ui-config/resolve-config';
import { Text } from '../text/Text';
import { contrast } from '../tokens/readable-on';
import { groundsOfTone, rolesOf, type Tone } from './roles';
import { ThemeProvider } from './ThemeProvider';
import { themeOf, useTheme } from './theme';

// An edition or a city without colours of its own has those of the first.
const looks = ['velkaRombu', ...Object.keys(defaultAppConfig.themeColors.overrides ?? {})];
const colorsOf = (name: string, theme: 'light' | 'dark') =>
  resolveConfig(defaultAppConfig, name, theme, name).themeColors;

test('contrast is measured as WCAG does', () => {
  expect(contrast('#000000', '#FFFFFF')).toBeCloseTo(21);
  // A grey just above the limit of 4.5 that the tones have to reach.
  expect(contrast('#FFFFFF', '#767676')).toBeCloseTo(4.54);
});

describe.each(['light', 'dark'] as const)('in the %s theme', theme => {
  test.each(looks)('every tone of %s can be read on its grounds', name => {
    const roles = rolesOf(colorsOf(name, theme));
    // Gathers every pair that fails, so that one run names them all with their ratios. The negated
    // comparison also catches `NaN`, which `ratio < 4.5` would let through.
    const tooPale = (Object.keys(groundsOfTone) as Tone[]).flatMap(tone =>
      groundsOfTone[tone]
        .map(ground => ({ tone, ground, ratio: contrast(roles[tone], roles[ground]) }))
        .filter(({ ratio }) => !(ratio >= 4.5)),
    );
    expect(tooPale).toEqual([]);
  });
});

function Chip() {
  return (
    <View testID="chip" style={useTheme().style('bg-primary')}>
      <Text textKey="Done" tone="accentText" />
    </View>
  );
}

test('classes and tones follow the edition while the screen stays', async () => {
  render(
    <Provider store={store}>
      <ConfigProvider>
        <ThemeProvider>
          <Chip />
        </ThemeProvider>
      </ConfigProvider>
    </Provider>,
  );
  expect(screen.getByTestId('chip')).toHaveStyle({ backgroundColor: '#14171F' });
  // Nothing is rendered by hand after this, so the new colours can only come through the
  // providers.
  await act(async () => void dispatch(sessionActions.setAppName('corvane')));
  expect(screen.getByTestId('chip')).toHaveStyle({ backgroundColor: '#823EFB' });
  expect(screen.getByText('Done')).toHaveStyle({ color: '#5B21C9' });
});

test('the same colours are the same theme, so nothing renders anew for them', () => {
  // `toBe` asks for the same object: the two editions' roles have equal values, which join to one
  // key in `themeOf`. A new object would render every user of `useTheme` again.
  expect(themeOf(colorsOf('ferrox', 'light'))).toBe(themeOf(colorsOf('corvane', 'light')));
});
