import { View } from 'react-native';
import { HighlightedText } from '@/design/rich-text/HighlightedText';
import { HighlightedTypography } from '@/design/rich-text/HighlightedTypography';
import { type TextType, typography } from '@/design/styling/typography';
import { tailwind } from '@/design/styling/utility-classes';
import { CurrencyText } from '@/design/text/CurrencyText';
import { NameInitials } from '@/design/text/NameInitials';
import { OrSeparator } from '@/design/text/OrSeparator';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { Specimens } from '../Specimens';

const TAMIL = 'உங்கள் ஓட்டுநர் இரண்டு நிமிடங்களில் வருவார்';
const PLACE = 'MG Road Metro Station, Mahatma Gandhi Road';
const MESSAGE = 'Write to help@rombu.example, @asha or see https://rombu.example/help #safety';

export const Texts = () => (
  <>
    <Specimens title="Text styles">
      {(Object.keys(typography) as TextType[]).map(type => (
        <View key={type} style={tailwind.style('flex-row items-baseline gap-3')}>
          <Text textWithoutTranslation={type} type="body-11" style={tailwind.style('w-28 text-neutral600')} />
          <Text textWithoutTranslation="Your auto is here" type={type} />
        </View>
      ))}
    </Specimens>
    <Specimens title="Tamil, prices, initials">
      <Text textWithoutTranslation={TAMIL} type="subhead" />
      <CurrencyText
        text="₹120 – ₹140"
        textType="title"
        currencyStyle={{ color: colors.neutral600, fontSize: 18 }}
      />
      <View style={tailwind.style('flex-row gap-3')}>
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
