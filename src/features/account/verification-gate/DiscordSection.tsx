/*
 * Lets the user link Discord, which is finished in the browser. Pressing the button starts the
 * action in the shared auth flow and shows a waiting row, which stays until the user cancels or
 * the flow reports a failure. If the Discord identity belongs to another account, a second button
 * offers to switch to that one. Busy state and failure come from the flow, the waiting is kept
 * here.
 */
import { useState } from 'react';
import { useContainer, useValue } from '../../../core/state/react';
import { useAppLocalizations } from '../../../l10n/localizations';
import { DiscordMarkPainter } from '../../../ui/painters/DiscordMarkPainter';
import { hindiAdjusted } from '../../../ui/text/hindi';
import { FailureMessage } from '../controls/FailureMessage';
import { authFlowProvider } from '../session/auth-flow';
import { useSwitchToDiscordAccount } from '../session/use-switch-to-discord-account';
import styles from './DiscordSection.module.css';
import { GateButton } from './GateButton';
import { VerificationWaitRow } from './VerificationWaitRow';

/** An account with Discord needs no confirmed address. */
export function DiscordSection() {
  const texts = useAppLocalizations();
  const container = useContainer();
  const { isBusy, failure } = useValue(authFlowProvider);
  const switchAccount = useSwitchToDiscordAccount();
  // Reset during rendering, which React allows because the condition below is false in the next
  // pass. The button is thus back together with the failure's message.
  const [isWaiting, setIsWaiting] = useState(false);
  // The failure may come long after the browser was opened, with its way back.
  if (isWaiting && failure !== undefined) setIsWaiting(false);

  // Doesn't wait for the action, so the waiting row appears at once. Cancelling only hides that
  // row: the action goes on, and the button stays disabled as long as the flow is busy.
  function link(): void {
    const flow = container.read(authFlowProvider.notifier);
    void flow.runAction((service) => service.linkDiscordIdentity());
    setIsWaiting(true);
  }

  return (
    <div className={styles.section}>
      <p className={`${styles.text} ${hindiAdjusted}`}>{texts.discordUnlocksEverything}</p>
      {isWaiting ? (
        <VerificationWaitRow
          text={texts.waitingForDiscord}
          cancelLabel={texts.cancel}
          onCancel={() => setIsWaiting(false)}
        />
      ) : (
        <GateButton tone="discord" onPress={isBusy ? undefined : link}>
          <DiscordMarkPainter size={16} />
          {texts.linkDiscord}
        </GateButton>
      )}
      {failure && <FailureMessage failure={failure} />}
      {failure?.kind === 'identityAlreadyExists' && (
        <GateButton tone="lime" onPress={isBusy ? undefined : () => void switchAccount()}>
          {texts.signAccount}
        </GateButton>
      )}
    </div>
  );
}
