/*
 * Draws a contact's initials on a coloured disc, with a text colour picked to suit the background.
 */
import { getInitials } from '@/chat/view/PartnerPicture';
import { NameInitials } from '@/design/text/NameInitials';
import { readableOn } from '@/design/tokens/readable-on';

const COLORS = ['#F78118', '#A27DFE', '#FFD506', '#FF6666', '#00C49F', '#FF9F43'] as const;

interface ContactAvatarProps {
  name?: string;
  /** The contact's place in its list, which picks the colour. */
  index?: number;
  size?: number;
}

export function ContactAvatar({ name = '', index = 0, size = 40 }: ContactAvatarProps) {
  // Colours repeat after six: index 7 gives 7 % 6 = 1, the second one. The fallback covers an
  // index without an entry, such as -1.
  const backgroundColor = COLORS[index % COLORS.length] ?? COLORS[0];
  return (
    <NameInitials
      nameInitial={getInitials(name)}
      style={{ backgroundColor, width: size, height: size }}
      textStyle={{ color: readableOn(backgroundColor), fontSize: size * 0.38 }}
    />
  );
}
