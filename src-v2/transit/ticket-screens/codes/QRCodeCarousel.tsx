import { selectAppName } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { traitOf } from '@/config/editions/trait-of';
import { useTranslate } from '@/i18n/translate';
import { dotted } from '../../journey/LegRow';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { Carousel, CarouselMetroBus } from './Carousel';
import { OTPDisplay } from './OTPDisplay';
import { QrCodeView } from './QrCodeView';

interface QRCodeCarouselProps {
  qrCodes: readonly string[];
  size?: number;
  showLogo?: boolean;
  /** Whom or what each code is for. */
  captions?: readonly string[];
  /** The code that is in view until the rider chooses another one. */
  startAt?: number;
  /** Arrows lead from code to code, too. */
  hasArrows?: boolean;
}

/** One code for each passenger or leg. */
export function QRCodeCarousel({
  qrCodes,
  size = 175,
  showLogo,
  captions,
  startAt,
  hasArrows,
}: QRCodeCarouselProps) {
  const t = useTranslate();
  const captionOf = (index: number) =>
    dotted(captions?.[index], qrCodes.length > 1 && t(texts.QrCodeIndexOfTotal, [index + 1, qrCodes.length]));
  const slides = qrCodes.map((code, index) => (
    <QrCodeView
      key={code}
      jsonString={code}
      size={size}
      showLogo={showLogo}
      labelKey={texts.ShowQRInFullScreen}
      caption={captionOf(index) || undefined}
      testID={`qr-carousel-pressable-${index}`}
    />
  ));
  const Codes = hasArrows ? CarouselMetroBus : Carousel;
  return <Codes slides={slides} height={size} captionOf={captionOf} startAt={startAt} />;
}

interface QRCodeOtpCarouselProps {
  legTickets: readonly string[];
  /** The code of the bus on which the ticket was activated. */
  otp?: string;
  otpColor?: string;
  size?: number;
}

/** The code area of a ticket for one ride: its QR codes, or its one code with the OTP beside it. */
export function QRCodeOtpCarousel({
  legTickets,
  otp,
  otpColor = '#FFE58D',
  size = 200,
}: QRCodeOtpCarouselProps) {
  const t = useTranslate();
  const showsBusCode = traitOf(useAppSelector(selectAppName), 'ticketShowsBusCode');
  const [qrString, another] = legTickets;
  if (!otp || !qrString || another || !showsBusCode) {
    return <QRCodeCarousel qrCodes={legTickets} size={size} hasArrows={!showsBusCode} />;
  }
  const slides = [
    <QrCodeView
      key="qr"
      jsonString={qrString}
      size={size}
      labelKey={texts.ShowQRInFullScreen}
      testID="qr-carousel-pressable"
    />,
    <OTPDisplay key="otp" otp={otp} size={size} otpColor={otpColor} />,
  ];
  return (
    <Carousel
      slides={slides}
      height={size}
      captionOf={index => t(index === 0 ? texts.TicketQR : texts.SwipeForQRCode)}
    />
  );
}
