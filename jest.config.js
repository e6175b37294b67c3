const untransformed = [
  '(jest-)?react-native',
  '@react-native(-community)?',
  'expo(nent)?',
  '@expo(nent)?/.*',
  '@expo-google-fonts/.*',
  'react-navigation',
  '@react-navigation/.*',
  '@gorhom',
  '@shopify',
  'twrnc',
  'react-redux',
  '@reduxjs/toolkit',
  'immer',
  'lottie-react-native',
];

module.exports = {
  preset: 'jest-expo/android',
  resolver: 'react-native-worklets/jest/resolver.js',
  testTimeout: 30_000,
  setupFiles: ['react-native-gesture-handler/jestSetup', '<rootDir>/scripts/jest-setup.js'],
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src-v2/$1' },
  transformIgnorePatterns: [`node_modules/(?!(${untransformed.join('|')}))`],
  testMatch: ['<rootDir>/{src-v2,packages,scripts}/**/*.test.{ts,tsx}'],
};
