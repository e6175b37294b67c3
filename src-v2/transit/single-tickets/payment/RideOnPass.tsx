import { View } from 'react-native';
import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import type { FRFSQuoteAPIRes } from '@/api/entities/transit/ticket-quotes';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { navigate } from '@/app/routes/navigate';
import { useStillHere } from '@/app/routes/use-still-here';
import { trustedNow } from '@/app/time/trusted-time';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { footerTexts as texts } from '../../booking/footer/footer-texts';
import { PassVerificationFailedModal } from '../../bus-boarding/code/sheets/PassVerificationFailedModal';
import { usePassOnBus } from '../../bus-boarding/code/use-pass-on-bus';
import { useStoredPasses } from '../../passes/pass-cache';
import { isTouristPass, passFor } from '../../passes/pass-rules';
import { passTexts } from '../../passes/pass-texts';

/** The rider's pass that is valid on such a bus now. */
export const usePassFor = (tier: FRFSQuoteAPIRes['serviceTierType']) =>
  passFor(useStoredPasses()?.data, tier, trustedNow());

/** Only such a pass is shown by the code of the bus. */
export const isShownByCode = (pass: PurchasedPassAPIEntity) => !isTouristPass(pass);

/** Shows the pass on the bus whose code the rider has entered already, and opens it for the conductor. */
function UsePassHere({ pass, busCode }: { pass: PurchasedPassAPIEntity; busCode: string }) {
  const { isRunning, run } = useOneAtATime();
  const isStillHere = useStillHere();
  const onBus = usePassOnBus(pass.id, undefined, () => navigate('passesTab_homeScreen'));
  const { name, code } = pass.passEntity.passDetails;
  return (
    <>
      <Button
        textKey={passTexts.UseThisPass}
        args={[name ?? code]}
        testID="use-pass-on-bus"
        isLoading={isRunning}
        onPress={() => run(() => onBus.show(busCode, isStillHere))}
      />
      {onBus.verificationErrorMessage !== undefined && (
        <PassVerificationFailedModal
          errorMessage={onBus.verificationErrorMessage}
          onClose={onBus.onCloseVerificationFailedModal}
        />
      )}
    </>
  );
}

interface RideOnPassProps {
  pass: PurchasedPassAPIEntity;
  /** The code of the bus that the rider is on, where they have entered it. */
  busCode?: string;
  /** The rider wants a ticket all the same, as for a companion. Without it, one is on sale below. */
  onBuyTicket?(): void;
}

/** Tells a rider whose pass is valid on this bus, and leads to using it. */
export function RideOnPass({ pass, busCode, onBuyTicket }: RideOnPassProps) {
  const theme = useTheme();
  const { name, code } = pass.passEntity.passDetails;
  const enterCode = () => navigate('busOtpFlow', { activePassId: pass.id });
  return (
    <View style={theme.style('mb-2 gap-2')}>
      <Text
        testID="pass-covers-ride"
        textKey={texts.PassCoversBus}
        args={[name ?? code]}
        type={onBuyTicket ? 'body-1' : 'body-4'}
        tone={onBuyTicket ? 'text' : 'muted'}
        style={theme.style('text-center')}
      />
      {onBuyTicket && (
        <>
          {busCode ? (
            <UsePassHere pass={pass} busCode={busCode} />
          ) : (
            <Button textKey={passTexts.UsePassOnBus} testID="use-pass-on-bus" onPress={enterCode} />
          )}
          <Button
            type="secondary"
            textKey={texts.BookBus}
            testID="ticket-despite-pass"
            onPress={onBuyTicket}
          />
        </>
      )}
    </View>
  );
}
