/*
 * Lets the rider choose between downloading invoices and having them mailed to an address from the
 * profile. The choice is kept as local state, while the address in use is worked out afresh on
 * each render from that state and the profile. Confirming runs the matching callback from the
 * props through useOneAtATime and then closes the modal. If mailing is chosen and the profile has
 * no address, the confirm button gives way to one that opens the profile screen.
 */
import { useState } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { AnimatedModal } from '@/design/modal/AnimatedModal';
import { ModalFrame } from '@/design/modal/ModalFrame';
import { ChoiceRow } from '@/design/selection/ChoiceRow';
import { Text } from '@/design/text/Text';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { invoiceTexts as texts } from './invoice-texts';

/**
 * SVG paths for a shaft, an arrow head and a base line. Invoice draws its own button with them
 * too, so a change here shows in both places.
 */
export const DOWNLOAD_ICON = ['M12 4v11', 'M7.5 11l4.5 4.5 4.5-4.5', 'M5 20h14'];

interface ExportInvoiceModalProps {
  visible: boolean;
  titleKey: AnyTextKey;
  description?: string;
  /** Business rides can go to the rider's work address. */
  isBusiness?: boolean;
  /** Without it, e-mail is the only way. */
  onDownload?(): Promise<unknown>;
  onEmail(address: string): Promise<unknown>;
  onClose(): void;
}

/** Asks whether invoices are to be saved or mailed, and stays until that is done. */
export function ExportInvoiceModal({
  visible,
  titleKey,
  description,
  isBusiness,
  onDownload,
  onEmail,
  onClose,
}: ExportInvoiceModalProps) {
  const t = useTranslate();
  // With no profile, the empty object leaves all three fields undefined, and the modal still
  // renders.
  const { email, businessEmail, businessProfileVerified } = useAppSelector(selectUserProfile) ?? {};
  const workEmail = isBusiness && businessProfileVerified ? businessEmail : undefined;
  // The work address comes first and so is the default for business rides. The filter drops
  // missing and empty addresses, and the Set keeps equal ones from giving two rows with the same
  // key.
  const addresses = [...new Set([workEmail, email])].filter(address => !!address) as string[];
  // onDownload is looked at only on the first render; after that the option changes only by a
  // press.
  const [option, setOption] = useState<'DOWNLOAD' | 'EMAIL'>(onDownload ? 'DOWNLOAD' : 'EMAIL');
  const [chosenAddress, setChosenAddress] = useState<string>();
  const { isRunning, run } = useOneAtATime();
  const isMailed = option === 'EMAIL';
  const [firstAddress = ''] = addresses;
  // A chosen address counts only while the profile still has it; otherwise the first one is used.
  // With no addresses this is '', which is what switches the footer.
  const address = chosenAddress && addresses.includes(chosenAddress) ? chosenAddress : firstAddress;

  const changeEmail = () => {
    onClose();
    navigate('updateMyProfile', { origin: 'profileTab' });
  };
  // A rejected callback skips onClose, so the modal stays open with the choice kept.
  const exportNow = async () => {
    await (isMailed ? onEmail(address) : onDownload?.());
    onClose();
  };
  const footer =
    isMailed && !address ? (
      <Button testID="add-email-button" textKey={texts.AddEmailForInvoices} onPress={changeEmail} />
    ) : (
      <Button
        testID="export-confirm"
        textKey={isMailed ? texts.SendInvoiceByEmail : texts.DownloadPdf}
        isLoading={isRunning}
        onPress={() => run(exportNow)}
      />
    );
  return (
    <AnimatedModal visible={visible} onClose={onClose} allowCloseOnBackdropPress showCloseButton>
      <ModalFrame testID="export-sheet" titleKey={titleKey} footer={footer}>
        {!!description && <Text textWithoutTranslation={description} type="body-2" tone="muted" />}
        {onDownload && (
          <ChoiceRow
            testID="export-download"
            icon={<LineIcon name={DOWNLOAD_ICON} />}
            textKey={texts.DownloadPdf}
            isChosen={!isMailed}
            onPress={() => setOption('DOWNLOAD')}
          />
        )}
        {(addresses.length > 0 ? addresses : [undefined]).map((shown, index) => (
          <ChoiceRow
            key={shown ?? ''}
            testID={index === 0 ? 'export-email' : 'export-private-email'}
            icon={<LineIcon name="mail" />}
            text={shown ?? t(texts.SendInvoiceByEmail)}
            isChosen={isMailed && (!shown || shown === address)}
            onPress={() => {
              setOption('EMAIL');
              // This is undefined for the row shown when there are no addresses, so the address
              // falls back to the first one should the profile gain any.
              setChosenAddress(shown);
            }}
          />
        ))}
        {isMailed && !!email && address === email && (
          <Button
            testID="change-email-button"
            type="link"
            size="md"
            textKey={texts.ChangeEmail}
            onPress={changeEmail}
          />
        )}
      </ModalFrame>
    </AnimatedModal>
  );
}
