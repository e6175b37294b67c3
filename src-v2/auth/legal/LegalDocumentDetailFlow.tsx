/*
 * Fetches the list of policies, picks the newest document of the requested kind and shows it, with
 * a button to accept where that is still due. The kind decides the title and the document; the
 * document decides whether there is a footer. An unknown kind or a document without an address
 * ends in a failure view that can fetch the list again.
 */
import { usePolicyAcceptPostMutation, usePolicyListGetQuery } from '@/app/endpoints/policies';
import { goBack } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useStillHere } from '@/app/routes/use-still-here';
import { Button } from '@/design/button/Button';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { tellFailure } from '@/design/toast/tell-failure';
import { LegalDocument } from './LegalDocument';
import { legalTexts } from './legal-texts';
import { awaitsAcceptance, documentOf, mapApiPolicyType, policyKinds } from './policies';

/** The newest version of a legal document, to read and, where it must be, to accept. */
export function LegalDocumentDetailFlow({ policyType }: ScreenProps<'legalDocumentDetail'>) {
  const query = usePolicyListGetQuery({});
  const [acceptPolicy, { isLoading }] = usePolicyAcceptPostMutation();
  const isStillHere = useStillHere();
  const kind = mapApiPolicyType(policyType);
  // Undefined while the list is loading, for an unknown kind, and when the list has no entry of
  // that kind. In each case the footer stays away.
  const document = kind && documentOf(query.data?.groups ?? [], kind);

  // Can only be reached from the button, which needs a document to be shown at all. After a
  // failure the screen stays open for another try. After a success it goes back only if the rider
  // is still here, since otherwise goBack would close whichever screen came next.
  async function accept() {
    const { error } = await acceptPolicy({ body: { policyDocId: document?.id ?? '' } });
    if (error) tellFailure('SomethingWentWrongPleaseTryAgain');
    else if (isStillHere()) goBack();
  }

  return (
    <Screen
      titleKey={kind && policyKinds[kind].titleKey}
      scrolls={false}
      isPadded={false}
      footer={
        awaitsAcceptance(document) && (
          <Button
            textKey={legalTexts.LegalAcceptAndContinue}
            testID="legal-accept-button"
            eventName="legal_accept"
            isLoading={isLoading}
            onPress={accept}
          />
        )
      }
    >
      <LoadedContent query={query}>
        {() =>
          document?.url ? (
            <LegalDocument url={document.url} staysOnPage />
          ) : (
            <StateView
              icon="alert"
              isFailure
              titleKey="SomethingWentWrongPleaseTryAgain"
              action={{
                textKey: legalTexts.TryAgain,
                testID: 'legal-detail-retry',
                isLoading: query.isFetching,
                onPress: query.refetch,
              }}
            />
          )
        }
      </LoadedContent>
    </Screen>
  );
}
