/*
 * Draws one text of the bot. Drawing marks are dropped first, text without markup is shown as it
 * stands, and the rest is cut into blocks whose stretches become nested Text elements, so that
 * they flow as one paragraph.
 */
import { View } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { Text } from '@/design/text/Text';
import { openOutside } from '@/platform/links/incoming-links';
import { type BotText, hasMarkup, splitBotHtml, withoutDrawings } from './bot-html';

const PARAGRAPH_GAP = 10;

function Stretch({ text, isBold, isItalic, isUnderlined, link }: BotText) {
  // Stays undefined without a link, so that ordinary stretches get no press handler. An address
  // that safeLink turns down ends up here as plain text too.
  const open = link
    ? () => void quietly('A link of the bot was not opened:', () => openOutside(link))
    : undefined;
  return (
    <Text
      textWithoutTranslation={text}
      type={isBold ? 'callout-1' : 'body-2'}
      tone={link ? 'info' : 'text'}
      accessibilityRole={link ? 'link' : undefined}
      onPress={open}
      style={[
        isItalic && { fontStyle: 'italic' },
        (isUnderlined || !!link) && { textDecorationLine: 'underline' },
      ]}
    />
  );
}

/** What the bot or the support content says. It may hold simple HTML. */
export function BotMessage({ text }: { text: string }) {
  const shown = withoutDrawings(text);
  // Plain text skips the parser because splitBotHtml turns each run of whitespace into one space:
  // "a\nb" keeps its line break here but would become "a b" there.
  if (!hasMarkup(shown)) return <Text textWithoutTranslation={shown} type="body-2" />;
  return (
    <View>
      {splitBotHtml(shown).map(({ texts, hasGap }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a block is its place
        <Text key={index} type="body-2" style={hasGap && { marginTop: PARAGRAPH_GAP }}>
          {texts.map((part, place) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a stretch is its place
            <Stretch key={place} {...part} />
          ))}
        </Text>
      ))}
    </View>
  );
}
