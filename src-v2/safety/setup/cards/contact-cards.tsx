/*
 * The cards for trusted contacts: a button to add one, a display of the default contact and a list
 * to choose it from. They keep no state; contacts, selection and visibility come in as props and
 * presses go out through callbacks. The last two draw people with ContactLine, so a contact looks
 * alike in both.
 */
import { use } from 'react';
import { View } from 'react-native';
import { getInitials } from '@/chat/view/PartnerPicture';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Dot, UnFilled } from '@/design/selection/RadioIcons';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { toolIcons } from '../../tool-icons';
import { ShareIcon } from '../art/safety-icons';
import { ContactLine } from '../contacts/ContactLine';
import { contactTexts as texts } from '../contacts/contact-texts';
import type { ContactRow } from '../contacts/TrustedContactsList';
import { CurrentDesign } from '../setup-design';
import { Card } from './Card';
import { Note } from './info-cards';

/**
 * Everything is optional. With no props the button and the sharing note both show, and pressing
 * does nothing beyond what Button does itself.
 */
interface AddContactButtonProps {
  onPress?(): void;
  visibility?: boolean;
  /**
   * Hides the note but keeps the button; enableShareRide set to false has the same effect.
   */
  isEditMode?: boolean;
  enableShareRide?: boolean;
}

export function AddContactButton({
  onPress,
  visibility = true,
  isEditMode = false,
  enableShareRide = true,
}: AddContactButtonProps) {
  const t = useTranslate();
  // The wording depends on the current setup design, read from context, so the component has to be
  // rendered where that context holds the right design.
  const { shareManually } = use(CurrentDesign).texts;
  // Comes after the hook calls, so visibility can change between renders without breaking their
  // order.
  if (!visibility) return null;
  return (
    <View style={tailwind.style('gap-3')}>
      <Button
        testID="add-more-contacts-button"
        type="secondary"
        textKey={texts.AddContact}
        prefix={<LineIcon name={toolIcons.addContact} size={20} />}
        onPress={() => onPress?.()}
      />
      {!isEditMode && enableShareRide && <Note icon={ShareIcon} text={t(shareManually)} />}
    </View>
  );
}

/**
 * An empty name counts as no contact: || catches the empty string, which ?? would let through, and
 * puts the prompt in its place. The initials are made from the real name, never from the prompt.
 */
export function DefaultContactCard({ name = '', description }: { name?: string; description: string }) {
  const t = useTranslate();
  return (
    <Card testID="default-contact">
      <ContactLine
        name={name || t(texts.SelectADefaultContact)}
        initials={getInitials(name)}
        note={description}
      />
    </Card>
  );
}

interface DefaultContactSelectorProps {
  contacts: readonly ContactRow[];
  /**
   * Undefined, or an id that isn't in the list, leaves every row unselected.
   */
  selectedContactId?: string;
  /**
   * Called on each press, even for the contact already selected. The mark moves only when the
   * caller passes the new id back.
   */
  onContactSelect(id: string): void;
  title?: string;
}

/**
 * A radio group in which each whole row is the button and the dot only shows the state. The id is
 * split off for key, test id and comparison; the other fields of the row go to ContactLine as they
 * are.
 */
export function DefaultContactSelector({
  contacts,
  selectedContactId,
  onContactSelect,
  title,
}: DefaultContactSelectorProps) {
  const t = useTranslate();
  // Shown above the card and also used as the group's spoken name, so both stay the same. Only a
  // missing title falls back; an empty one is kept.
  const heading = title ?? t(texts.DefaultContact);
  return (
    <View role="radiogroup" aria-label={heading} style={tailwind.style('gap-2')}>
      <Text textWithoutTranslation={heading} type="callout" tone="muted" />
      <Card>
        {contacts.map(({ id, ...contact }) => (
          <Pressable
            key={id}
            testID={`contact-selector-${id}`}
            eventName="contact-selector"
            eventProps={{ id }}
            accessibilityRole="radio"
            aria-checked={id === selectedContactId}
            onPress={() => onContactSelect(id)}
            style={tailwind.style('py-1')}
          >
            <ContactLine {...contact}>{id === selectedContactId ? <Dot /> : <UnFilled />}</ContactLine>
          </Pressable>
        ))}
      </Card>
    </View>
  );
}
