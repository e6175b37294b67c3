/*
 * Turns JSON text into indented rows of React Native text. The text is parsed once, then `rowsOf`
 * walks the object and calls itself for nested objects, with 16 units of indent for each level.
 */
import type { ReactNode } from 'react';
import { type StyleProp, Text, type TextStyle, View } from 'react-native';
import { isObject, type JsonObject, parseJson } from '@/api/codec/decoder';

const code: TextStyle = { fontFamily: 'GeistMono-SemiBold', fontSize: 12 };
/**
 * `wordBreak` is a CSS property that `TextStyle` doesn't know, hence the cast.
 */
const breakAnywhere = { wordBreak: 'break-all' } as TextStyle;

/** The rows of a JSON object for reading; none where the text holds no object. */
export function monacoReader(
  text: string,
  keyStyle: StyleProp<TextStyle>,
  valueStyle: StyleProp<TextStyle>,
): ReactNode[] {
  const rowsOf = (object: JsonObject): ReactNode[] =>
    Object.entries(object).map(([key, value], index, members) => {
      const name = <Text style={keyStyle}>{`"${key}"`}</Text>;
      // Arrays and null don't count as objects here, so they are printed on one line like numbers
      // and texts: `"d":[2]`.
      if (!isObject(value)) {
        return (
          <Text key={key} style={code}>
            {name}:<Text style={[breakAnywhere, valueStyle]}>{JSON.stringify(value)}</Text>
            {index < members.length - 1 && ','}
          </Text>
        );
      }
      return (
        <View key={key}>
          <Text style={code}>
            {name}:{'{'}
          </Text>
          <View style={{ paddingStart: 16 }}>{rowsOf(value)}</View>
          <Text style={code}>{'}'}</Text>
        </View>
      );
    });

  // Text that is no JSON and JSON that is no object both end up as an empty list.
  const json = parseJson(text);
  return isObject(json) ? rowsOf(json) : [];
}
