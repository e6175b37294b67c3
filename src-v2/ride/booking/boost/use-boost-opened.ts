import { useEffect } from 'react';
import { getTranslationString } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { boostTexts } from './boost-texts';

/** Says that the boost card has come into sight. */
export function useBoostOpened(isInSight: boolean) {
  useEffect(() => {
    if (isInSight) screenReader.announce(getTranslationString(boostTexts.BoostSearchOpened));
  }, [isInSight]);
}
