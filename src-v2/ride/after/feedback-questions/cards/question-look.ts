/*
 * Holds the fixed colours and the translatable texts for the feedback cards, without any logic.
 */
import { defineTexts } from '@/i18n/define-texts';

/** The colours of the questions, the same in every edition. */
export const DESIGN = {
  scaleTrack: ['#FFCD1C', '#7DE65B'],
  starFilled: '#FBC504',
  starEmpty: '#C2C4C8',
  emojiFaint: 'rgba(0, 0, 0, 0.4)',
  emojiPicked: '#F0B625',
  emojiPickedInk: '#863A09',
  darkPillGradient: ['#363439', '#3E3D40'],
  blueHeaderGradient: ['#E0EFFF', '#FFFFFF'],
  glowBlue: '#047AEA',
  heart: '#F0506E',
  pictureTile: '#DDEAFF',
} as const;

/**
 * The cards pass these entries to the translate function rather than showing them as they stand.
 */
export const questionTexts = defineTexts({
  Submit: 'Submit',
  SkipQuestion: 'Skip question',
  YourAnswer: 'Your answer',
  EnterANumber: 'Enter a number',
});
