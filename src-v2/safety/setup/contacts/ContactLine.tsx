/*
 * Draws one contact as a row: initials on a coloured background, then the name above the number
 * and the note, then the caller's children. The middle column takes the free width, which keeps
 * the children at the end.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { NameInitials } from '@/design/text/NameInitials';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

/** Each is dark enough for white letters. */
export const ContactColor = { Blue: '#1F63D6', Orange: '#C2500A', Green: '#14804A' } as const;

export interface ContactLook {
  name: string;
  /**
   * Absent or empty, the number leaves no blank line.
   */
  phone?: string;
  initials: string;
  color?: string;
}

interface ContactLineProps extends ContactLook {
  /**
   * Must be translated already, since it is drawn as given. Unlike the name and the number, it may
   * run over several lines.
   */
  note?: string;
  /** At the end of the line. */
  children?: ReactNode;
}

/** A contact's initials, name and number. */
export function ContactLine({
  name,
  phone,
  note,
  initials,
  color = ContactColor.Blue,
  children,
}: ContactLineProps) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-3')}>
      <NameInitials
        nameInitial={initials}
        style={{ backgroundColor: color }}
        textStyle={{ color: 'white' }}
      />
      <View style={theme.style('flex-1')}>
        <Text textWithoutTranslation={name} type="subhead-1" numberOfLines={1} />
        {!!phone && <Text textWithoutTranslation={phone} type="body" tone="muted" numberOfLines={1} />}
        {!!note && <Text textWithoutTranslation={note} type="body-4" tone="muted" />}
      </View>
      {children}
    </View>
  );
}
