/*
 * Shows a chat partner as a round picture, or as initials on a disc of the same size when there is
 * no photo.
 */
import { Image } from 'react-native';
import { NameInitials } from '@/design/text/NameInitials';

/** The other side of a chat, as it is shown. */
export interface ChatPartner {
  name: string;
  photoUri?: string;
}

/**
 * Takes the first character of at most two words: " Asha Rao Devi " gives "AR". An empty name
 * gives an empty string, because `join` writes nothing for a missing initial.
 */
export const getInitials = (name: string) =>
  name
    .trim()
    .split(/\s+/)
    .slice(0, 2)
    .map(([initial]) => initial)
    .join('');

export function PartnerPicture({ partner, size }: { partner: ChatPartner; size: number }) {
  // Half the size as radius makes the square a circle.
  const disc = { width: size, height: size, borderRadius: size / 2 };
  return partner.photoUri ? (
    <Image aria-hidden source={{ uri: partner.photoUri }} style={disc} />
  ) : (
    <NameInitials
      nameInitial={getInitials(partner.name)}
      style={disc}
      textStyle={{ fontSize: size * 0.38 }}
    />
  );
}
