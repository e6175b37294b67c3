/**
 * Builds a form with one entry for each rating from 1 to 5, choosing the questions by score.
 * Badges carry both an English and a Hindi translation, while a question keeps its English text in
 * a field of its own and lists just the Hindi.
 */
const badge = (key: string, english: string, hindi: string) => ({
  key,
  translations: [
    { language: 'ENGLISH', translation: english },
    { language: 'HINDI', translation: hindi },
  ],
});

const question = (questionId: string, text: string, hindi: string, badges: ReturnType<typeof badge>[]) => ({
  badges,
  question: text,
  questionId,
  questionTranslations: [{ language: 'HINDI', translation: hindi }],
});

const complaints = [
  question('driver_behaviour', 'What went wrong with the driver?', 'ड्राइवर के साथ क्या गलत हुआ?', [
    badge('rash_driving', 'Rash driving', 'लापरवाह ड्राइविंग'),
    badge('rude', 'Rude behaviour', 'बुरा व्यवहार'),
  ]),
  question('vehicle_quality', 'What was wrong with the vehicle?', 'गाड़ी में क्या खराबी थी?', [
    badge('dirty', 'Dirty vehicle', 'गंदी गाड़ी'),
    badge('ac_not_working', 'AC not working', 'एसी काम नहीं कर रहा'),
  ]),
];
const praise = [
  question('ride_experience', 'What did you like?', 'आपको क्या पसंद आया?', [
    badge('polite', 'Polite driver', 'विनम्र ड्राइवर'),
    badge('clean', 'Clean vehicle', 'साफ गाड़ी'),
    badge('smooth', 'Smooth ride', 'आरामदायक सफर'),
  ]),
];

/**
 * Ratings 1 to 3 get the complaints, 4 and 5 the praise, since the test is rating > 3; entries on
 * one side share the same array.
 */
export const feedbackForm = {
  _data: [1, 2, 3, 4, 5].map(rating => ({ questions: rating > 3 ? praise : complaints, rating })),
};
