/*
 * Draws the menu row that leads to the about screen and derives its tag from the list of policies.
 */
import { usePolicyListGetQuery } from '@/app/endpoints/policies';
import { navigate } from '@/app/routes/navigate';
import { legalTexts } from '@/auth/legal/legal-texts';
import { hasPendingMandatory } from '@/auth/legal/policies';
import { LineIcon } from '@/design/icons/LineIcon';
import { profileTexts } from '../profile-texts';
import { ProfileOption } from './ProfileOption';

/** Carries a tag while a legal document waits to be accepted. */
export function AboutRow({ isLastItem }: { isLastItem: boolean }) {
  // Until the list has loaded, the empty fallback means no tag. The about screen queries with the
  // same argument, so its refetch updates this row too.
  const { data } = usePolicyListGetQuery({});
  return (
    <ProfileOption
      testID="profile-about"
      icon={<LineIcon name="info" />}
      textKey={profileTexts.About}
      tagTextKey={hasPendingMandatory(data?.groups ?? []) ? legalTexts.LegalReadUpdatedGeneric : undefined}
      onPress={() => navigate('aboutScreen')}
      isLastItem={isLastItem}
    />
  );
}
