import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { FeedbackHost } from '@/ride/after/feedback-questions/FeedbackHost';
import { MapFeedbackSlot } from '@/ride/after/feedback-questions/FeedbackSlot';
import { asksQuestions } from '../../mock-backend/after-ride/questions';

/** The question slot of screens with a map. As this page's only one, it shows all of the mock's questions. */
export function Questions() {
  const [scopeKey, setScopeKey] = useState<string>();
  const ask = () => {
    asksQuestions.set(true);
    setScopeKey(`gallery-${Date.now()}`);
  };
  return (
    <View style={{ height: 520 }}>
      <Button type="secondary" text="Ask the questions" onPress={ask} />
      <FeedbackHost
        scope={{ bookingId: 'gallery', scopeKey, screen: 'rideConfirmedScreen', slots: ['ON_MAP'] }}
      >
        <MapFeedbackSlot top={56} />
      </FeedbackHost>
    </View>
  );
}
