/*
 * Shows a sheet with a radio list of choices and one button that confirms the picked one. The
 * sheet remembers only the id of the pick and looks the choice up in the loaded data at each
 * render. What a press or a confirmation does is up to the callbacks that each choice brings
 * along. Loading, failure and an empty list are left to `LoadedContent`, so the cards and the
 * button are drawn only once there are choices.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { Shimmer } from '@/design/loading/Shimmer';
import { Pressable } from '@/design/press/pressables';
import { type Loadable, LoadedContent } from '@/design/screen/LoadedContent';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import { planningTexts as texts } from '../planning-texts';

/** One thing that a leg could be changed to. */
export interface Choice {
  /**
   * Must be unique in the list: it is the React key, and with duplicates only the first would be
   * shown as selected.
   */
  id: string;
  picture: ReactNode;
  title: string;
  subtitle?: string;
  /** When it leaves. */
  departures?: string;
  /**
   * Changes the wording and the colour of the departures, so it shows nothing without them.
   */
  isLive?: boolean;
  /**
   * A string is drawn as text in the card's own style; anything else is placed as it is.
   */
  fare?: ReactNode;
  /** It is listed, but can't be confirmed. */
  isUnavailable?: boolean;
  /**
   * Runs at every press on the card, also when it is picked already.
   */
  onPick?(): void;
  /** A second press on the picked one. */
  onPressAgain?(): void;
  onConfirm(): void;
}

/**
 * Shared by the cards and their skeletons, so that the list hardly jumps when the data arrives. A
 * card may grow beyond it.
 */
const CARD_HEIGHT = 72;

interface TierOptionCardProps {
  choice: Choice;
  isSelected: boolean;
  isCurrent: boolean;
  onPress(): void;
}

function TierOptionCard({ choice, isSelected, isCurrent, onPress }: TierOptionCardProps) {
  const theme = useTheme();
  const { picture, title, subtitle, departures, isLive, fare } = choice;
  return (
    <Pressable
      onPress={onPress}
      testID={isCurrent ? 'leg-choice-current' : 'leg-choice'}
      eventName="leg-choice"
      accessibilityRole="radio"
      aria-checked={isSelected}
      style={[
        theme.style(
          'flex-row items-center gap-3 p-3 rounded-[20px] border-2 bg-surface',
          isSelected ? 'border-primary' : 'border-fill',
        ),
        { minHeight: CARD_HEIGHT },
      ]}
    >
      {picture}
      <View style={theme.style('flex-1')}>
        <Text textWithoutTranslation={title} type="callout-1" />
        {!!subtitle && (
          <Text textWithoutTranslation={subtitle} type="body-4" tone="muted" numberOfLines={2} />
        )}
        {!!departures && (
          <Text
            textKey={isLive ? texts.LiveDepartures : texts.NextDepartures}
            args={[departures]}
            type="body-5"
            tone={isLive ? 'success' : 'muted'}
          />
        )}
      </View>
      {typeof fare === 'string' ? <Text textWithoutTranslation={fare} type="callout" /> : fare}
    </Pressable>
  );
}

interface LegChoiceProps {
  titleKey: AnyTextKey;
  titleArgs?: readonly string[];
  query: Loadable<readonly Choice[]>;
  /** The choice that the leg has at present. Confirming it only closes the sheet. */
  currentId: string | undefined;
  confirmKey?: AnyTextKey;
  isConfirming?: boolean;
  emptyKey?: AnyTextKey;
  /** Stands above the button. */
  children?: ReactNode;
  onClose(): void;
}

/** Picks one of several vehicles, routes or classes for a leg. */
export function LegChoice({
  titleKey,
  titleArgs,
  query,
  currentId,
  confirmKey = texts.Confirm,
  isConfirming,
  emptyKey = texts.NoOtherChoices,
  children,
  onClose,
}: LegChoiceProps) {
  const theme = useTheme();
  // Starts with the leg's present choice. A later change of `currentId` doesn't move the pick.
  const [pickedId, setPickedId] = useState(currentId);
  // Found by id and not kept as an object, so the pick outlasts a reload that brings new objects.
  // If its id is gone from the new list, nothing is picked and the button is disabled.
  const picked = query.data?.find(({ id }) => id === pickedId);
  const skeleton = ['first', 'second', 'third'].map(place => (
    <Shimmer key={place} width="100%" height={CARD_HEIGHT} borderRadius={20} />
  ));
  // An unavailable choice blocks the button unless it is the current one, since confirming that
  // calls `onClose` and never its `onConfirm`.
  return (
    <SheetFrame titleKey={titleKey} titleArgs={titleArgs} testID="leg-choices">
      <LoadedContent query={query} skeleton={skeleton} empty={{ icon: 'search', titleKey: emptyKey }}>
        {choices => (
          <>
            <View accessibilityRole="radiogroup" style={theme.style('gap-2')}>
              {choices.map(choice => (
                <TierOptionCard
                  key={choice.id}
                  choice={choice}
                  isSelected={choice === picked}
                  isCurrent={choice.id === currentId}
                  onPress={() => {
                    // Compared before the new pick is set. The current choice is picked from the
                    // start, so even the first press on it counts as a second one.
                    if (choice === picked) choice.onPressAgain?.();
                    setPickedId(choice.id);
                    choice.onPick?.();
                  }}
                />
              ))}
            </View>
            {children}
            <Button
              textKey={confirmKey}
              isLoading={isConfirming}
              testID="leg-choice-confirm"
              disabled={!picked || (picked.isUnavailable && pickedId !== currentId)}
              onPress={pickedId === currentId ? onClose : picked?.onConfirm}
            />
          </>
        )}
      </LoadedContent>
    </SheetFrame>
  );
}
