/*
 * Puts a vehicle's colour and model into one translated phrase, or returns whichever of the two is
 * present, or an empty string without either.
 */
import { defineTexts } from '@/i18n/define-texts';
import { colorName } from '@/i18n/formats/color-name';
import type { useTranslate } from '@/i18n/translate';

/**
 * A translation may swap the placeholders where the model comes before the colour.
 */
const texts = defineTexts({ VehicleInColor: '{0} {1}' });

/** "White Hyundai Aura" */
export const vehicleInWords = (t: ReturnType<typeof useTranslate>, color = '', model = '') =>
  color && model ? t(texts.VehicleInColor, [colorName(color), model]) : color || model;
