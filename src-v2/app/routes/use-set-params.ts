import { type NavigationProp, useNavigation } from '@react-navigation/native';
import type { ScreenName, ScreenProps } from './screen-params';

/** Changes some parameters of the screen that the caller is part of: `useSetParams<'webView'>()`. */
export function useSetParams<Name extends ScreenName>() {
  const navigation = useNavigation<NavigationProp<Record<string, object>>>();
  return (params: Partial<ScreenProps<Name>>) => navigation.setParams(params);
}
