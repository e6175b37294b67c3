/*
 * Lets the rider edit a draft of the ride filter in a modal and hands it over only on request. The
 * draft starts from the applied filter, takes partial changes from FilterRidesSection and must
 * pass validation before it reaches onApply.
 */
import { useState } from 'react';
import { Button } from '@/design/button/Button';
import { AnimatedModal } from '@/design/modal/AnimatedModal';
import { ModalFrame } from '@/design/modal/ModalFrame';
import { showToast } from '@/design/toast/show-toast';
import { dateOptions, FilterRidesSection } from './FilterRidesSection';
import { filterTexts as texts } from './filter-texts';
import {
  countFilters,
  NO_FILTER,
  normalizeFilterStateForOptions,
  type RideFilterState,
  validateCustomDateFilter,
} from './ride-filter';

/** The rider's choice while the sheet is open. */
function useFilterModalState(initial: RideFilterState) {
  // Runs on the first render only, so a later change of the applied filter doesn't touch the
  // draft. A choice such as 'last30days', which dateOptions lacks, becomes 'custom' with its dates
  // filled in; otherwise no radio button would be marked.
  const [filter, setFilter] = useState(() =>
    normalizeFilterStateForOptions(
      initial,
      dateOptions.map(([option]) => option),
    ),
  );
  const [showDateError, setShowDateError] = useState(false);
  const onChange = (changes: Partial<RideFilterState>) => {
    // A key given as undefined overwrites the old value, which is how a chip is cleared.
    setFilter({ ...filter, ...changes });
    setShowDateError(false);
  };
  // Only 'custom' dates can fail. The toast names the problem, and the flag keeps both date fields
  // marked until the next change.
  const validate = () => {
    const { isValid, errorMessage } = validateCustomDateFilter(filter);
    if (errorMessage) showToast({ text: errorMessage }, { tone: 'danger' });
    setShowDateError(!isValid);
    return isValid;
  };
  return { filter, showDateError, onChange, validate };
}

interface FilterProps {
  applied: RideFilterState;
  onApply(filter: RideFilterState): void;
}

function FilterForm({ applied, onApply }: FilterProps) {
  const { validate, ...form } = useFilterModalState(applied);
  // The clear button depends on the applied filter, not on the draft, and skips validation.
  return (
    <ModalFrame
      testID="filter-sheet"
      titleKey={texts.FilterRides}
      action={
        countFilters(applied) > 0 && (
          <Button
            testID="filter-clear"
            type="link"
            size="md"
            textKey={texts.ClearAllFilters}
            onPress={() => onApply(NO_FILTER)}
          />
        )
      }
      footer={
        <Button
          testID="filter-apply"
          textKey={texts.ShowRides}
          onPress={() => validate() && onApply(form.filter)}
        />
      }
    >
      <FilterRidesSection {...form} />
    </ModalFrame>
  );
}

export const FilterRidesModal = ({
  visible,
  onClose,
  ...form
}: FilterProps & { visible: boolean; onClose(): void }) => (
  <AnimatedModal visible={visible} onClose={onClose} allowCloseOnBackdropPress showCloseButton>
    <FilterForm {...form} />
  </AnimatedModal>
);
