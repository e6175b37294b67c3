/*
 * Passes its props on to `DropdownCard`, with the animation switched on and the test id, event and
 * spoken label derived from the title.
 */
import type { ReactNode } from 'react';
import { useTranslate } from '@/i18n/translate';
import { DropdownCard } from '../lists/DropdownCard';

interface CollapsibleCardProps {
  title: string;
  children?: ReactNode;
  initiallyExpanded?: boolean;
  /** Stands before the chevron. */
  rightElement?: ReactNode;
  /**
   * By default the title without white space, in lower case: "My Details" gives
   * "mydetails-toggle". It is logged with the event too, so a translated title changes both.
   */
  testID?: string;
}

/** A `DropdownCard` that names and logs itself by its title. */
export function CollapsibleCard({
  title,
  initiallyExpanded = false,
  testID = `${title.replace(/\s/g, '').toLowerCase()}-toggle`,
  ...card
}: CollapsibleCardProps) {
  const t = useTranslate();
  return (
    <DropdownCard
      {...card}
      title={title}
      initialState={initiallyExpanded}
      enableAnimation
      testID={testID}
      eventName="collapsible-card-toggle"
      eventProps={{ testID, title }}
      accessibilityLabel={t('NamedButton', [title])}
    />
  );
}
