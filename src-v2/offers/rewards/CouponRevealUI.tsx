/*
 * Lays out one voucher: a picture among glowing stars, its title and subtitle, the code, the terms
 * and the buttons in the footer. Whether the voucher can be redeemed by link decides which button
 * leads. Title, code and terms are shown as they arrive, without translation.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { Image } from '@/design/pictures/Image';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { AnimatedSparkle } from './AnimatedSparkle';
import { CodeBox } from './CodeBox';
import { rewardTexts as texts } from './reward-texts';

interface CouponRevealUIProps {
  /**
   * Empty for a voucher without a code, which hides the code box.
   */
  couponCode: string;
  title: string;
  subtitle: string;
  termsText: string;
  /**
   * Name of the sponsor, used as the title of the screen.
   */
  platform: string;
  /**
   * Only a missing picture falls back to the gift box; an empty string would not.
   */
  heroImageUri?: string;
  /**
   * False when there is no link to redeem. The redeem button is then left out.
   */
  canRedeem: boolean;
  onRedeem(): void;
  onHowToRedeem(): void;
}

/**
 * Left is a share of the panel's width and top a fixed distance. The delays differ so that the
 * stars don't pulse in step. Each left value must stay unique, because it also serves as the key
 * in the list.
 */
const sparkles = [
  { left: '8%', top: 24, size: 22, delay: 0 },
  { left: '84%', top: 8, size: 30, delay: 500 },
  { left: '90%', top: 120, size: 18, delay: 900 },
  { left: '4%', top: 132, size: 28, delay: 300 },
] as const;

export function CouponRevealUI(props: CouponRevealUIProps) {
  const { couponCode, title, subtitle, termsText, platform, heroImageUri, canRedeem } = props;
  const theme = useTheme();
  // A quiet link below the redeem button, but the main button when it stands alone, so the footer
  // has one primary button either way.
  const howToRedeem = (
    <Button
      testID="coupon-reveal-how-to"
      type={canRedeem ? 'link' : 'primary'}
      textKey={texts.HowToRedeem}
      onPress={props.onHowToRedeem}
    />
  );
  return (
    <Screen
      title={platform}
      footer={
        <View style={theme.style('gap-1')}>
          {canRedeem && (
            <Button testID="coupon-reveal-redeem" textKey={texts.RedeemReward} onPress={props.onRedeem} />
          )}
          {howToRedeem}
        </View>
      }
    >
      <View style={theme.style('items-center gap-5 pt-2')}>
        <View style={theme.style('self-stretch h-44 items-center justify-center rounded-3xl bg-accentSoft')}>
          {sparkles.map(({ left, top, size, delay }) => (
            <View key={left} style={{ position: 'absolute', left, top }}>
              <AnimatedSparkle
                delay={delay}
                style={{ fontSize: size, lineHeight: size + 4, color: '#E5A50A' }}
              />
            </View>
          ))}
          <Image
            aria-hidden
            image={heroImageUri ?? 'zv_ic_gift_box'}
            resizeMode="contain"
            style={{ width: '70%', height: 160 }}
          />
        </View>
        <View style={theme.style('items-center gap-1')}>
          <Text
            textWithoutTranslation={title}
            type="title-2"
            accessibilityRole="header"
            style={theme.style('text-center')}
          />
          <Text
            textWithoutTranslation={subtitle}
            type="body-2"
            tone="muted"
            style={theme.style('text-center')}
          />
        </View>
        {couponCode !== '' && <CodeBox code={couponCode} />}
        <Text
          textWithoutTranslation={termsText}
          type="body-4"
          tone="muted"
          style={theme.style('text-center')}
        />
      </View>
    </Screen>
  );
}
