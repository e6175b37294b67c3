/*
 * Keeps a rider's place in a stage and their unsaved edits, and gives the page what it needs to
 * draw and move on. Edits gather in one draft; going on saves it, then empties it and shows the
 * next step or leaves. A failed save keeps the rider on the step with the draft intact. Going to
 * the background or unmounting saves what is left.
 */
import { use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppState } from 'react-native';
import { logger } from '@/app/log/logger';
import { selectToken } from '@/app/rider/auth-slice';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { selectAppConfig, selectAppReadableName } from '@/config/selectors';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { tellFailure } from '@/design/toast/tell-failure';
import { useTranslate } from '@/i18n/translate';
import { selectSafetyLine } from '../../sos/dial';
import { CurrentDesign } from '../setup-design';
import { setupTexts } from '../setup-texts';
import type { SafetySetup } from '../use-safety-hook';
import { classicStages } from './classic-stages';
import { saveDraft } from './save-draft';
import type { SafetyDraft, SafetyStageContext } from './stage-context';
import { v2Stages } from './v2-stages';

const safetyRules = { classic: classicStages, v2: v2Stages };

/**
 * Walks through a stage's steps. The draft is saved at each "continue", and when
 * the rider leaves, whichever way.
 */
export function useSafetyFlowEngine(stageId: string, setup: SafetySetup, onLeave: () => void) {
  // A stage id that the design doesn't know gives no steps, so step is undefined and isLastStep
  // true (0 >= -1).
  const steps = safetyRules[use(CurrentDesign).id][stageId] ?? [];
  const [position, setPosition] = useState(0);
  const [draft, setDraft] = useState<SafetyDraft>({});
  const { emergencySettings, isLoading, isSaving, updateEmergencyContacts, updateEmergencySettings } = setup;
  const context: SafetyStageContext = {
    appConfig: useAppSelector(selectAppConfig),
    appName: useAppSelector(selectAppReadableName),
    hasSafetyLine: useAppSelector(selectSafetyLine) !== undefined,
    t: useTranslate(),
    manageContactsRef: refsContext.manageContactsRef,
    emergencySettings,
    isLoading,
    updateEmergencyContacts,
    updateEmergencySettings,
    draft,
    setDraft,
  };
  const step = steps[position];
  const isLastStep = position >= steps.length - 1;
  // A ref, because the cleanup on unmount has to see the new value without waiting for another
  // render.
  const isOver = useRef(false);

  // Runs after a successful save. isOver is set before onLeave, so the unmount that follows
  // doesn't save the same draft again.
  function advance() {
    setDraft({});
    if (!isLastStep) return setPosition(position + 1);
    isOver.current = true;
    onLeave();
  }

  function tellNotSaved(error: unknown) {
    logger.error(
      draft.contactPreferences
        ? 'Failed to update contact preferences:'
        : 'Failed to save the safety settings:',
      error,
    );
    tellFailure(setupTexts.SafetySettingsNotSaved);
  }

  function goBack() {
    // No going back while a save is running, since its end would move the position too.
    if (isSaving) return;
    if (position > 0) setPosition(position - 1);
    else onLeave();
  }

  // Saves the choices of a rider who leaves without "Done": by Back, by the phone's home button, or because a
  // driver was found. Contacts are saved as they are added, so riders expect the same of these choices.
  const saveRest = useEffectEvent(() => {
    // The token is read from the store at this moment, so nothing is sent for a rider who has just
    // been signed out.
    if (isOver.current || !selectToken(store.getState())) return;
    // An edit made during the save creates a new draft object. The comparison then fails and that
    // edit is kept instead of being cleared.
    saveDraft(context).then(() => setDraft(now => (now === draft ? {} : now)), tellNotSaved);
  });
  // Subscribes once; saveRest, as an effect event, still sees the latest draft and context.
  useEffect(() => {
    const listener = AppState.addEventListener('change', state => {
      if (state === 'background') saveRest();
    });
    return () => {
      listener.remove();
      saveRest();
    };
  }, []);

  return {
    context,
    step,
    position,
    stepCount: steps.length,
    isLastStep,
    goBack,
    // With the handler as second argument, tellNotSaved hears of failed saves but not of errors
    // thrown in advance.
    goOn: () => (step?.onNext ?? saveDraft)(context).then(advance, tellNotSaved),
  };
}
