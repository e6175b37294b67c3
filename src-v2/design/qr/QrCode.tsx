import QRCode from 'react-native-qrcode-svg';

interface QrCodeProps {
  value: string;
  size: number;
  backgroundColor?: string;
  /** The address of a picture for the middle. Error correction makes up for what it hides. */
  logoUri?: string;
  logoSize?: number;
  logoRadius?: number;
}

/** A QR code without a margin: its owner leaves light room around it, which scanners need. */
export const QrCode = ({
  value,
  size,
  backgroundColor = '#FFFFFF',
  logoUri,
  logoSize = 30,
  logoRadius = 8,
}: QrCodeProps) => (
  <QRCode
    value={value}
    size={size}
    ecl="M"
    color="#000000"
    backgroundColor={backgroundColor}
    logo={logoUri ? { uri: logoUri } : undefined}
    logoSize={logoSize}
    logoMargin={1}
    logoBorderRadius={logoRadius}
    logoBackgroundColor="#FFFFFF"
  />
);
