/*
 * Turns the tag configuration of a service into at most one small element: a badge, a still
 * picture or a looping animation. The type picks the branch, and each branch also needs its own
 * content, so a missing or empty text or url draws nothing.
 */
import type { ServiceEntry } from '@/config/remote-defaults/screens/services';
import { LottieWithFallback } from '@/design/animations/LottieWithFallback';
import { Image } from '@/design/pictures/Image';
import { Badge } from '@/design/text/Badge';
import { useTranslate } from '@/i18n/translate';
import { serviceTexts } from './service-texts';

const SIZE = { width: 24, height: 24 };

/** What a service's card says beside its name: a word, a picture or an animation. */
export function ServiceTag({ config }: { config: NonNullable<ServiceEntry['tagConfig']> }) {
  const t = useTranslate();
  // The default colours step in only for undefined; a null or an empty string would pass through
  // as it is.
  const { type, text, bgColor = '#8F26FF', textColor = '#FFFFFF', url } = config;
  if (type === 'text' && text) {
    return (
      <Badge
        text={text.toUpperCase()}
        color={bgColor}
        containerStyle={{ paddingHorizontal: 6, alignSelf: 'flex-start' }}
        textStyle={{ fontSize: 8, color: textColor }}
      />
    );
  }
  if (type === 'image' && url) {
    return (
      <Image
        image={url}
        resizeMode="contain"
        accessibilityLabel={t(serviceTexts.ServiceTagImage)}
        style={SIZE}
      />
    );
  }
  if (type === 'lottie' && url) return <LottieWithFallback name={url} autoPlay loop style={SIZE} />;
  return null;
}
