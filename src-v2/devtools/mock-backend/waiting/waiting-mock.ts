/*
 * Sets up the mock backend for a rider who waits for a driver: remote texts on cancelling and
 * boosting, a `Ride` section in the panel, and two stories in which nobody answers. Both stories
 * run through `waitInVain`, which turns on a shared switch and then starts a ride that is already
 * asking drivers. The `askedFor` control reads the trip, the phase and the selections afresh at
 * each call, so nothing is stored here.
 */
import type { MockFeature } from '../mock-feature';
import { readout } from '../panel-controls';
import { selections } from '../ride/driver-search';
import { mockTrip } from '../ride/mock-trip';
import { startMockRide } from '../ride/ride-stories';
import { nobodyAnswers, selectionHangs } from '../ride/ride-switches';
import { scenarioEngine } from '../scenario-engine';
import { pickupNoteRoutes, pickupNotes } from './pickup-notes';

/**
 * English replaces a single key, Hindi nine. In both languages only the list intro carries
 * `{amount}`; a translation that drops it would leave the sum out of the sentence.
 */
const cancellationTexts = {
  en: { cancellation_fee_why_modal_list_intro: 'A fee of {amount} may be applied when:' },
  hi: {
    cancel_trip_with_charges_find_another_driver_text: 'दूसरा ड्राइवर खोजें',
    choose_ride_cancellation_fee_info_modal_text: 'इसमें आपकी पिछली रद्द की गई राइड का शुल्क शामिल है।',
    cancellation_fee_on_next_ride_text: 'का रद्द शुल्क आपकी अगली राइड में जुड़ेगा।',
    cancellation_fee_why_modal_title: 'रद्द करने का शुल्क कब लगता है?',
    cancellation_fee_why_modal_intro: 'ड्राइवर के समय की भरपाई के लिए छोटा-सा शुल्क लग सकता है।',
    cancellation_fee_why_modal_list_intro: '{amount} का शुल्क तब लग सकता है जब:',
    cancellation_fee_why_modal_bullet_1: 'ड्राइवर आपके पिकअप पर पहुँच चुका हो',
    cancellation_fee_why_modal_bullet_2: 'ड्राइवर ने आपका इंतज़ार किया हो या आपको कॉल किया हो',
    cancellation_fee_why_modal_bullet_3: 'ड्राइवर आपकी ओर काफ़ी दूर तक आ चुका हो',
  },
};

/** What the backend asks drivers for, and how many selections it has held at once. */
function askedFor() {
  // `selectedOfferId` goes out under the shorter name `offerId`. The fields of `selections` are
  // spread in last, so one that shared a name with a field above it would win.
  const { tierTypes, tip, selectedOfferId: offerId } = mockTrip.get();
  return {
    isAsking: scenarioEngine.getState().currentPhase === 'BOOKING_REQUESTED',
    tierTypes,
    tip,
    offerId,
    hangs: selectionHangs.get(),
    ...selections.get(),
  };
}

function waitInVain(tier: string) {
  // The switch goes on before the ride starts, so that the search already finds nobody answering
  // when it begins. It isn't turned off again here.
  nobodyAnswers.set(true);
  startMockRide('BOOKING_REQUESTED', { tierTypes: [tier] });
}

/**
 * The list of notes is worked out at each reading: a note with `audioBase64` reads "Spoken: …",
 * one without it "Typed: …".
 */
export const waitingMock: MockFeature = {
  routes: pickupNoteRoutes,
  demoSettings: {
    remoteValues: {
      customer_cancellation_texts: cancellationTexts,
      boost_card_selection_text: {
        en: 'You pay the fare of the vehicle that comes',
        hi: 'जो गाड़ी आएगी, उसी का किराया लगेगा',
      },
    },
  },
  panel: {
    subject: 'Ride',
    sections: {
      Boost: [selectionHangs],
      'Notes for drivers': [
        readout(() =>
          pickupNotes
            .get()
            .list.map(
              ({ instruction, audioBase64 }) => `${audioBase64 ? 'Spoken' : 'Typed'}: ${instruction}`,
            ),
        ),
      ],
    },
  },
  stories: [
    {
      id: 'boost',
      title: 'Nobody answers: boost the search',
      hint: 'Pull the sheet up',
      prepare: () => waitInVain('AUTO_RICKSHAW'),
    },
    {
      id: 'boost-women-drivers',
      title: 'Waiting for a woman driver',
      // The wait is the same as in the story above; only the tier that is asked for differs.
      prepare: () => waitInVain('TESHVALI_OMRUN'),
    },
  ],
  controls: { askedFor, pickupNotes: () => pickupNotes.get().list },
};
