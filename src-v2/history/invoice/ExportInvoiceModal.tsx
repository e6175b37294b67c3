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

export const DOWNLOAD_ICON = ['M12 4v11', 'M7.5 11l4.5 4.5 4.5-4.5', 'M5 20h14'];

interface ExportInvoiceModalProps {
  visible: boolean;
  titleKey: AnyTextKey;
  description?: string;
  /** Without it, e-mail is the only way. */
  onDownload?(): Promise<unknown>;
  onEmail(address: string): Promise<unknown>;
  onClose(): void;
}

const named = (id: string) => ({ testID: id, eventName: id });

/** Asks whether invoices are to be saved or mailed, and stays until that is done. */
export function ExportInvoiceModal({
  visible,
  titleKey,
  description,
  onDownload,
  onEmail,
  onClose,
}: ExportInvoiceModalProps) {
  const t = useTranslate();
  const email = useAppSelector(state => selectUserProfile(state)?.email);
  const [option, setOption] = useState<'DOWNLOAD' | 'EMAIL'>(onDownload ? 'DOWNLOAD' : 'EMAIL');
  const { isRunning, run } = useOneAtATime();
  const isMailed = option === 'EMAIL';

  const changeEmail = () => {
    onClose();
    navigate('updateMyProfile', { origin: 'profileTab' });
  };
  const exportNow = async () => {
    await (isMailed ? onEmail(email ?? '') : onDownload?.());
    onClose();
  };
  const footer =
    isMailed && !email ? (
      <Button {...named('add-email-button')} textKey={texts.AddEmailForInvoices} onPress={changeEmail} />
    ) : (
      <Button
        {...named('export-confirm')}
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
            {...named('export-download')}
            icon={<LineIcon name={DOWNLOAD_ICON} />}
            textKey={texts.DownloadPdf}
            isChosen={!isMailed}
            onPress={() => setOption('DOWNLOAD')}
          />
        )}
        <ChoiceRow
          {...named('export-email')}
          icon={<LineIcon name="mail" />}
          text={email || t(texts.SendInvoiceByEmail)}
          isChosen={isMailed}
          onPress={() => setOption('EMAIL')}
        />
        {isMailed && !!email && (
          <Button
            {...named('change-email-button')}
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
