/*
 * Puts a value on the clipboard and swaps the copy icon for a tick for two seconds. One counter
 * drives the icon, the spoken label and the timer that sets it back; a failed copy leaves it alone
 * and shows a failure instead.
 */
import { setStringAsync } from 'expo-clipboard';
import { type ReactNode, useEffect, useState } from 'react';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { LineIcon } from '../icons/LineIcon';
import { Pressable } from '../press/pressables';
import { useTheme } from '../theme/theme';
import { tellFailure } from '../toast/tell-failure';

const TICK_MS = 2000;
const COPY = ['M9 9h10a1 1 0 011 1v10a1 1 0 01-1 1H9a1 1 0 01-1-1V10a1 1 0 011-1z', 'M4 15V5a1 1 0 011-1h10'];

export const copyTexts = defineTexts({ Copied: 'Copied' });

interface CopyButtonProps {
  /** What goes to the clipboard. */
  value: string;
  /** For screen readers. It has to hold the text of the children. */
  label: string;
  /**
   * Replaces the whole spoken label while the tick shows. Without it, a label `Code` is read as
   * `Code. Copied`.
   */
  copiedLabel?: string;
  testID: string;
  onCopied?(): void;
  /** Stands before the icon. */
  children?: ReactNode;
}

const CopiedTick = () => <LineIcon name="check" size={16} strokeWidth={2.5} color={useTheme().success} />;

/** Copies a reference, and shows a tick for a moment. */
export function CopyButton({ value, label, copiedLabel, testID, onCopied, children }: CopyButtonProps) {
  const t = useTranslate();
  const theme = useTheme();
  // A count, not a flag: a second copy within the two seconds goes from 1 to 2, which restarts the
  // timer. A flag would stay true, and the tick would vanish early.
  const [copies, setCopies] = useState(0);
  useEffect(() => {
    if (copies === 0) return;
    const timer = setTimeout(() => setCopies(0), TICK_MS);
    return () => clearTimeout(timer);
  }, [copies]);

  async function copy() {
    // A rejected promise is turned into `false`, so both ways to fail end in the same message and
    // `onCopied` isn't called.
    const isCopied = await setStringAsync(value).catch(() => false);
    if (!isCopied) return tellFailure('Somethingwentwrong');
    setCopies(count => count + 1);
    onCopied?.();
  }

  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="button"
      accessibilityLabel={copies > 0 ? (copiedLabel ?? `${label}. ${t(copyTexts.Copied)}`) : label}
      hitSlop={8}
      onPress={copy}
      style={theme.style('flex-row items-center justify-center gap-2 min-w-8 min-h-8')}
    >
      {children}
      {copies > 0 ? <CopiedTick /> : <LineIcon name={COPY} size={16} color={theme.info} />}
    </Pressable>
  );
}
