/** Choosing the language of the app. */
export const languageTexts = {
  Language: 'Language',
  SelectLanguage: 'Choose your language',
  ChooseALanguage: 'Choose your language',
  ConfirmAppLanguage: 'Confirm',
  MoreLanguages: 'More languages',
  LanguageNotLoaded: 'This language couldn’t be loaded. Check your internet and try again.',
} as const;
