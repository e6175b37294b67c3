/*
 * Decides at each opening which sheet the rider gets: the picker when the profile has no
 * disability tag, else the switch, or straight away the question whether to turn assistance off.
 * The decision is kept as a snapshot in state, so changes in the store don't swap the sheet while
 * it is open or closing. The switch and the question both end in `setSpecialAssistance`.
 */
import { useState } from 'react';
import { useDisabilityListGetQuery } from '@/app/endpoints/profile-endpoints';
import { useAppSelector } from '@/app/store/hooks';
import { assistanceFor, disabilityOptionOf } from '@/auth/disability/disabilities';
import { IconTile } from '@/design/icons/IconTile';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { PreferenceItem } from '@/design/selection/PreferenceItem';
import { type OpenSheet, QuestionSheet } from '@/design/sheet/QuestionSheet';
import { showToast } from '@/design/toast/show-toast';
import { useTranslate } from '@/i18n/translate';
import { assistanceTexts } from './assistance-texts';
import { ChangeDisability } from './ChangeDisability';
import { setSpecialAssistance } from './special-assistance-store';
import { selectDisabilityTag } from './use-profile-disability';

interface SpecialAssistanceProps extends OpenSheet {
  /** Opens at the question whether to turn it off. */
  turnsOff?: boolean;
}

/**
 * Turns assistance on or off for the coming rides. A rider whose profile names no disability picks one first.
 */
export function SpecialAssistance({ isOpen, onClose, turnsOff = false }: SpecialAssistanceProps) {
  const tag = useAppSelector(selectDisabilityTag);
  // The picker stores a tag while it closes; the sheet must not change its kind then.
  const [opening, setOpening] = useState({ isOpen, tag, turnsOff, count: 0 });
  // Setting state while rendering makes React render again before it shows anything. Opening takes
  // a new snapshot and raises the count; closing changes only `isOpen`. So a rider without a tag
  // who saves one still sees the picker close, and gets the switch at the next opening.
  if (isOpen !== opening.isOpen)
    setOpening(isOpen ? { isOpen, tag, turnsOff, count: opening.count + 1 } : { ...opening, isOpen });

  // Before the first opening nothing is mounted, so the disability list isn't requested either.
  if (opening.count === 0 && !isOpen) return null;
  const sheet = { isOpen, onClose };
  // The count as key mounts a new switch at each opening; otherwise its local state would carry
  // over from the last one.
  return opening.tag || opening.turnsOff ? (
    <AssistanceSwitch key={opening.count} {...sheet} tag={opening.tag} turnsOff={opening.turnsOff} />
  ) : (
    <ChangeDisability {...sheet} />
  );
}

function AssistanceSwitch({ tag, turnsOff, ...sheet }: SpecialAssistanceProps & { tag?: string }) {
  const t = useTranslate();
  const query = useDisabilityListGetQuery();
  const [isOn, setIsOn] = useState(true);
  // `turnsOff` is only the starting value; applying with the switch off leads to the same
  // question.
  const [isConfirming, setIsConfirming] = useState(turnsOff);
  const { icon, textKey, text } = disabilityOptionOf({ tag });

  function onApplyBtn() {
    // Nothing is stored yet: the rider has to confirm first.
    if (!isOn) return setIsConfirming(true);
    // Can come out empty for a tag. The assistance is then cleared and the toast says why, instead
    // of an earlier one staying in force.
    const assistance = assistanceFor(tag, query.data ?? []);
    setSpecialAssistance(assistance);
    if (!assistance) showToast(assistanceTexts.AssistanceNotOffered);
    sheet.onClose();
  }

  function turnOff() {
    // Clears only the assistance for rides; the disability in the profile stays.
    setSpecialAssistance(undefined);
    sheet.onClose();
  }

  return isConfirming ? (
    <QuestionSheet
      {...sheet}
      titleKey={assistanceTexts.TurnOffSpecialAssistance}
      descriptionKey={assistanceTexts.TurnOffSpecialAssistanceDescription}
      actions={[
        { textKey: assistanceTexts.TurnAssistanceOff, testID: 'turn-off-assistance', onPress: turnOff },
        { textKey: assistanceTexts.KeepAssistanceOn, testID: 'keep-assistance', onPress: sheet.onClose },
      ]}
    />
  ) : (
    <QuestionSheet
      {...sheet}
      titleKey={assistanceTexts.SpecialAssistance}
      descriptionKey={assistanceTexts.SpecialAssistanceDescription}
      actions={[
        {
          textKey: assistanceTexts.ApplyAssistance,
          testID: 'apply-assistance',
          disabled: !query.data,
          onPress: onApplyBtn,
        },
      ]}
    >
      <LoadedContent query={query}>
        {() => (
          <PreferenceItem
            fullScreenMode
            testID="assistance-switch"
            icon={<IconTile name={icon} />}
            label={assistanceTexts.AssistanceOnMyRides}
            subtitle={textKey ? t(textKey) : text}
            value={isOn}
            onToggle={() => setIsOn(!isOn)}
          />
        )}
      </LoadedContent>
    </QuestionSheet>
  );
}
