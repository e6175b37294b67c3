/*
 * Provides the single page on which the rider turns ride authentication on or off, shared by both
 * designs. The switch reads and writes the draft in the opposite sense of the stored setting, and
 * "next" sends that one setting if it was touched.
 */
import { setupTexts } from '../setup-texts';
import { changeDraft, type SafetyStageContext, type Step, settingOf } from './stage-context';
import { stageTexts as texts } from './stage-texts';

/**
 * Equals the key under which both designs list this stage.
 */
export const RIDE_AUTHENTICATION_STAGE_ID = 'rideAuthentication';
export const RIDE_AUTHENTICATION_STAGE_TITLE = setupTexts.RideAuthentication;
const RIDE_AUTHENTICATION_STEP_ID = 'rideAuthenticationToggle';
const RIDE_AUTHENTICATION_HERO_IMAGE = 'zv_ic_ride_authentication';

/**
 * Needs just the app's configuration, so it can be asked before a full stage context exists.
 */
export const isRideAuthenticationStageVisible = ({ appConfig }: Pick<SafetyStageContext, 'appConfig'>) =>
  appConfig.sosConfig.enableRideAuthentication;

// The backend keeps the opposite: whether a ride may start without a code.
const getRideAuthenticationToggleValue = (context: SafetyStageContext) =>
  !settingOf(context, 'enableOtpLessRide');
/**
 * Turning the switch on stores enableOtpLessRide as false. Reading negates it again, so a setting
 * that isn't there yet shows as on.
 */
const setRideAuthenticationDraft = ({ setDraft }: SafetyStageContext, isOn: boolean) =>
  changeDraft(setDraft, { enableOtpLessRide: !isOn });

async function persistRideAuthenticationSetting({ draft, updateEmergencySettings }: SafetyStageContext) {
  // Compared with undefined because false is a real choice, made by turning the switch on;
  // undefined means untouched, and then no request is made.
  const { enableOtpLessRide } = draft;
  if (enableOtpLessRide !== undefined) await updateEmergencySettings({ enableOtpLessRide });
}

const getRideAuthenticationCopy = ({ t }: SafetyStageContext) => ({
  heroTitle: t(texts.StartRidesMoreSecurely),
  toggleLabel: t(texts.EnableRideAuthentication),
  toggleDescription: t(texts.VerifyYourRideWithAnOtpBeforeYourTripStarts),
});

export const rideAuthenticationStep: Step = {
  id: RIDE_AUTHENTICATION_STEP_ID,
  onNext: persistRideAuthenticationSetting,
  components(context) {
    const copy = getRideAuthenticationCopy(context);
    return [
      { type: 'HeroImage', props: { image: RIDE_AUTHENTICATION_HERO_IMAGE } },
      { type: 'HeroTitle', props: { title: copy.heroTitle } },
      {
        type: 'ToggleCard',
        props: {
          label: copy.toggleLabel,
          description: copy.toggleDescription,
          value: getRideAuthenticationToggleValue(context),
          onChange: isOn => setRideAuthenticationDraft(context, isOn),
        },
      },
    ];
  },
};
