/*
 * Shows the card for choosing a premium bus, which answers a chosen route with a toast of its long
 * name, and a button that opens the ticket's terms. The sheet gets the state setter itself, so it
 * can close on its own.
 */
import { useState } from 'react';
import { Button } from '@/design/button/Button';
import { showToast } from '@/design/toast/show-toast';
import { PremiumBusSelectionCard } from '@/transit/booking/premium/PremiumBusSelectionCard';
import { BusPassTermsAndConditionsSheet } from '@/transit/ticket-screens/premium/BusPassTermsAndConditionsSheet';

export function Premium() {
  const [showsTerms, setShowsTerms] = useState(false);
  return (
    <>
      <PremiumBusSelectionCard onChooseRoute={route => showToast({ text: route.longName })} />
      <Button
        type="secondary"
        text="Terms of a premium ticket"
        testID="gallery-terms"
        onPress={() => setShowsTerms(true)}
      />
      <BusPassTermsAndConditionsSheet
        visible={showsTerms}
        setVisible={setShowsTerms}
        contentType="PREMIUM_TICKET"
      />
    </>
  );
}
