import { Text } from '@/design/text/Text';

const unseen = { position: 'absolute', width: 1, height: 1, overflow: 'hidden' } as const;

/** Home needs no title for those who see it. Screen readers begin here. */
export const HomeTitle = () => <Text textKey="HomeTab" accessibilityRole="header" level={1} style={unseen} />;
