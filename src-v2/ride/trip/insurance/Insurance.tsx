/*
 * Tells the rider that the ride is insured, in a banner and in a sheet with the details. The
 * banner's info button opens the sheet by name. The sheet requests the policy but doesn't use the
 * query's own result: the endpoint writes the answer to the ride store, and the card reads it from
 * there. Before the ride starts, the card shows the cover and says when the policy will come.
 */
import { View } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { useAppSelector } from '@/app/store/hooks';
import { selectRideWithId } from '@/booking/ride-selectors';
import { useRide } from '@/booking/use-ride';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { getCurrency } from '@/i18n/formats/money';
import { formatNumber } from '@/i18n/formats/numbers';
import { useTranslate } from '@/i18n/translate';
import { openOutside } from '@/platform/links/incoming-links';
import { openRideSheet } from '../../shared/open-sheet';
import { useInsuranceReferenceIdGetQuery } from './insurance-endpoint';

/**
 * The {0} in a text is filled from the args given beside its key: the cover in one, the policy
 * number in the other.
 */
const texts = defineTexts({
  YourRideInsuredForFree: 'Your ride is insured for free',
  StayInsured: 'Stay insured and ride with confidence.',
  InsuredUpTo: 'Covered up to {0}',
  PolicyComesAtStart: 'Your policy is issued when the ride starts.',
  InsurancePolicyNumber: 'Policy {0}',
  ViewInsuranceCertificate: 'View certificate',
  Gotit: 'Got it',
});

/**
 * Appears only for a booking with an insured amount. The label read aloud for the info button
 * differs from the banner's visible words.
 */
export function InsuranceBanner({ bookingId }: { bookingId: string }) {
  const t = useTranslate();
  const theme = useTheme();
  const { booking } = useRide(bookingId);
  // This return has to stay below the hooks, which must run in the same order on every render.
  if (!booking?.insuredAmount) return null;
  return (
    <View style={theme.style('flex-row items-center gap-3 ps-4 rounded-2xl bg-info')}>
      <LineIcon name="shield" size={22} color={theme.onInverse} />
      <Text
        textKey={texts.YourRideInsuredForFree}
        type="body-1"
        tone="onInverse"
        style={theme.style('flex-1')}
      />
      <Pressable
        testID="ride_insurance_click"
        eventName="ride_insurance_click"
        accessibilityRole="button"
        accessibilityLabel={t(texts.StayInsured)}
        onPress={() => openRideSheet('insurance')}
        style={theme.style('w-12 h-12 items-center justify-center')}
      >
        <LineIcon name="info" size={22} color={theme.onInverse} />
      </Pressable>
    </View>
  );
}

/** What the ride's insurance covers. The policy exists, and is fetched, once the ride has started. */
export function InsuranceCard({ bookingId, onClose }: { bookingId: string; onClose(): void }) {
  const theme = useTheme();
  const { booking, ride, rideId = '' } = useRide(bookingId);
  // A ride in any other status, or one that isn't known yet, counts as having no policy, so the
  // request is skipped and the note about the start is shown.
  const hasPolicy = ride?.status === 'INPROGRESS' || ride?.status === 'COMPLETED';
  // Called for its effect on the store. Each opening of the card asks again, even if an earlier
  // answer is cached.
  useInsuranceReferenceIdGetQuery(
    { referenceId: rideId },
    { skip: !hasPolicy, refetchOnMountOrArgChange: true },
  );
  const policy = useAppSelector(state => selectRideWithId(state, rideId).insuranceData);
  // An amount that reads as a number gets the currency sign and the number format: "50000" becomes
  // 50000 and is then formatted. One that doesn't, such as "5 lakh", gives NaN and is shown as it
  // came; so is "0".
  const amount = Number(booking?.insuredAmount);
  const cover = amount
    ? getCurrency(booking?.estimatedFareWithCurrency.currency) + formatNumber(amount)
    : booking?.insuredAmount;
  const certificate = policy?.certificateUrl?.startsWith('https://') ? policy.certificateUrl : undefined;
  // Plan, number, message and certificate each appear as soon as they are there, so the card also
  // works while the policy is still on its way. If opening the certificate fails, the card stays
  // open.
  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame testID="insurance-card" titleKey={texts.YourRideInsuredForFree}>
        <View style={theme.style('flex-row items-center gap-4 p-4 rounded-2xl bg-infoSoft')}>
          <LineIcon name="shield" size={40} strokeWidth={1.5} color={theme.info} />
          <View style={theme.style('flex-1 gap-0.5')}>
            <Text textKey={texts.InsuredUpTo} args={[cover]} type="subhead-700" />
            {policy?.plan && <Text textWithoutTranslation={policy.plan} type="body-4" tone="muted" />}
            {policy?.policyNumber && (
              <Text
                selectable
                textKey={texts.InsurancePolicyNumber}
                args={[policy.policyNumber]}
                type="body-4"
                tone="muted"
              />
            )}
          </View>
        </View>
        {!hasPolicy && <Text textKey={texts.PolicyComesAtStart} type="body-2" />}
        {policy && <Text textWithoutTranslation={policy.message} type="body-2" />}
        {certificate && (
          <Button
            type="secondary"
            textKey={texts.ViewInsuranceCertificate}
            testID="insurance-certificate"
            onPress={() => void quietly('The certificate was not opened:', () => openOutside(certificate))}
          />
        )}
        <Button textKey={texts.Gotit} testID="insurance-got-it" onPress={onClose} />
      </SheetFrame>
    </ShownSheet>
  );
}
