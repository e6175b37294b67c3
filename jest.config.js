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
  'htmlparser2',
  'dom(handler|utils|elementtype|-serializer)',
  'entities',
  '(geo)?kdbush',
  'tinyqueue',
  'flatqueue',
];

module.exports = {
  preset: 'jest-expo/android',
  resolver: 'react-native-worklets/jest/resolver.js',
  testTimeout: 30_000,
  // Tests of whole journeys leave much behind. Without a fresh start now and then, eight workers fill 24 GB.
  workerIdleMemoryLimit: '1.5GB',
  setupFiles: ['react-native-gesture-handler/jestSetup', '<rootDir>/scripts/jest-setup.js'],
  moduleNameMapper: {
    '^@/(.*)$': '<rootDir>/src-v2/$1',
    '^@assets/(.*)$': '<rootDir>/assets/$1',
    '^@glimra$': '<rootDir>/packages/glimra/index.ts',
  },
  transformIgnorePatterns: [`node_modules/(?!(${untransformed.join('|')}))`],
  testMatch: ['<rootDir>/{src-v2,packages,scripts}/**/*.test.{ts,tsx}'],
};
