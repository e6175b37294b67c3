/*
 * Shows a line in each style of the `typography` table, then Tamil, prices, initials and two ways
 * of highlighting. The styles are read from the table's keys, so a new one appears by itself with
 * its name beside the sample.
 */
import { View } from 'react-native';
import { HighlightedTypography } from '@/design/rich-text/HighlightedTypography';
import { HighlightedText } from '@/design/spare/HighlightedText';
import { type TextType, typography } from '@/design/styling/typography';
import { CurrencyText } from '@/design/text/CurrencyText';
import { NameInitials } from '@/design/text/NameInitials';
import { OrSeparator } from '@/design/text/OrSeparator';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { Specimens } from '../Specimens';

/**
 * Tamil puts marks above its letters, which a tight line height could cut off.
 */
const TAMIL = 'உங்கள் ஓட்டுநர் இரண்டு நிமிடங்களில் வருவார்';
/**
 * Holds 'Road' twice, with a capital that the search term `road` lacks, so it shows how case and
 * repeated matches are treated.
 */
const PLACE = 'MG Road Metro Station, Mahatma Gandhi Road';
/**
 * Has an email, a mention, a link and a hashtag, one for each kind switched on below. The `@`
 * inside the email also shows whether part of it is taken for a mention.
 */
const MESSAGE = 'Write to help@rombu.example, @asha or see https://rombu.example/help #safety';

export const Texts = () => {
  const theme = useTheme();
  return (
    <>
      <Specimens title="Text styles">
        {(Object.keys(typography) as TextType[]).map(type => (
          <View key={type} style={theme.style('flex-row items-baseline gap-3')}>
            <Text textWithoutTranslation={type} type="body-11" tone="muted" style={theme.style('w-28')} />
            <Text textWithoutTranslation="Your auto is here" type={type} />
          </View>
        ))}
      </Specimens>
      <Specimens title="Tamil, prices, initials">
        <Text textWithoutTranslation={TAMIL} type="subhead" />
        <CurrencyText
          text="₹120 – ₹140"
          textType="title"
          currencyStyle={{ color: theme.muted, fontSize: 18 }}
        />
        <View style={theme.style('flex-row gap-3')}>
          <NameInitials nameInitial="ar" />
          <NameInitials />
        </View>
        <OrSeparator />
      </Specimens>
      <Specimens title="Highlighted">
        <HighlightedTypography searchTerm="road" type="subhead-2">
          {PLACE}
        </HighlightedTypography>
        <HighlightedText hashtags mentions emails links>
          {MESSAGE}
        </HighlightedText>
      </Specimens>
    </>
  );
};
