/*
 * Shows the backend's list of disabilities in a sheet and hands the choice to its parent, which
 * does the saving. The rider's pick lives here as local state until it is submitted, laid over the
 * `selected` value from outside.
 */
import { useState } from 'react';
import type { Disability } from '@/api/entities/rider/account';
import { useDisabilityListGetQuery } from '@/app/endpoints/profile-endpoints';
import { DisabilityOptions } from '@/auth/disability/DisabilityOptions';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { type OpenSheet, QuestionSheet } from '@/design/sheet/QuestionSheet';
import { assistanceTexts } from './assistance-texts';

interface DisabilityScreenProps extends OpenSheet {
  selected: Disability | undefined;
  onSubmit: (disability: Disability) => void;
  isSaving?: boolean;
}

/** The picker of disabilities in a sheet. */
export function DisabilityScreen({ isOpen, onClose, selected, onSubmit, isSaving }: DisabilityScreenProps) {
  const query = useDisabilityListGetQuery();
  const [picked, setPicked] = useState<Disability>();
  // A fresh pick wins over the saved one: with A saved and B tapped, B is chosen; after Cancel it
  // is A again.
  const chosen = picked ?? selected;
  // Forgets the pick before closing, since this component's state can outlive the closed sheet.
  const close = () => {
    setPicked(undefined);
    onClose();
  };
  return (
    <QuestionSheet
      isOpen={isOpen}
      onClose={close}
      titleKey={assistanceTexts.ChooseYourDisability}
      descriptionKey={assistanceTexts.ChooseYourDisabilityDescription}
      actions={[
        {
          textKey: 'Done',
          testID: 'submit-disability',
          disabled: !chosen,
          isLoading: isSaving,
          // The button is disabled without a choice; the check also narrows the type for
          // `onSubmit`.
          onPress: () => chosen && onSubmit(chosen),
        },
        { textKey: 'Cancel', testID: 'disability_modal_close', onPress: close },
      ]}
    >
      <LoadedContent query={query}>
        {disabilityData => (
          <DisabilityOptions disabilityData={disabilityData} chosen={chosen} onPress={setPicked} />
        )}
      </LoadedContent>
    </QuestionSheet>
  );
}
