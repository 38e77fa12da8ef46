import { Emitter, type Stream } from '../../core/stream';
import { AuthError } from '../errors';
import type { BackendSite } from '../http';
import type { CallbackOutcome } from './auth';
import { requestTokens } from './auth-requests';
import { readCallbackLink } from './callback-link';
import type { Consent, Consents } from './consents';
import type { SessionKeeper } from './session-keeper';

const IGNORED: CallbackOutcome = { type: 'ignored' };

/** Finishes what was started in the browser or by a mail, when its link is opened into the app. */
export class Callbacks implements Stream<CallbackOutcome> {
  readonly #site: BackendSite;
  readonly #keeper: SessionKeeper;
  readonly #consents: Consents;
  readonly #outcomes = new Emitter<CallbackOutcome>();
  readonly #codesUnderWay = new Set<string>();
  /** A link can start the app, and be done with before anybody listens. */
  #unheard: (() => void) | undefined;

  constructor(site: BackendSite, keeper: SessionKeeper, consents: Consents) {
    this.#site = site;
    this.#keeper = keeper;
    this.#consents = consents;
  }

  listen(
    onValue: (outcome: CallbackOutcome) => void,
    onError?: (error: unknown) => void,
  ): () => void {
    const stop = this.#outcomes.listen(onValue, onError);
    const tell = this.#unheard;
    this.#unheard = undefined;
    if (tell !== undefined) queueMicrotask(tell);
    return stop;
  }

  /** Like handle, for links that nobody waits for: a failure reaches those who listen. */
  async receive(link: string): Promise<void> {
    await this.handle(link).catch((error: unknown) => this.#tell(() => this.#outcomes.fail(error)));
  }

  async handle(link: string): Promise<CallbackOutcome> {
    const callback = readCallbackLink(link);
    if (callback === undefined) return IGNORED;
    const outcome: CallbackOutcome =
      callback.type === 'refusal'
        ? { type: 'refused', code: callback.code }
        : await this.#exchangeOnce(callback.code);
    if (outcome.type !== 'ignored') this.#tell(() => this.#outcomes.emit(outcome));
    return outcome;
  }

  /** The phone may open the same link several times, even into a later run of the app. */
  async #exchangeOnce(code: string): Promise<CallbackOutcome> {
    if (this.#codesUnderWay.has(code) || this.#consents.isUsed(code)) return IGNORED;
    this.#codesUnderWay.add(code);
    try {
      const consent = await this.#exchange(code);
      this.#consents.finish(code, consent);
      return { type: 'exchanged', isRecovery: consent.purpose === 'recovery' };
    } catch (error) {
      // Without an answer the link can be opened once more.
      if (!(error instanceof AuthError) || error.isRetryable) throw error;
      this.#consents.finish(code);
      return { type: 'refused', code: error.code };
    } finally {
      this.#codesUnderWay.delete(code);
    }
  }

  /** The link doesn't say which consent it belongs to, but only the verifier of that one fits. */
  async #exchange(code: string): Promise<Consent> {
    for (const consent of this.#consents.open) {
      const { verifier, purpose, provider, userId } = consent;
      if (userId !== undefined && userId !== this.#keeper.session?.user.id) continue;
      const body = { auth_code: code, code_verifier: verifier };
      try {
        const { providerToken: token, ...tokens } = await requestTokens(
          this.#site,
          'token?grant_type=pkce',
          body,
        );
        const providerToken = token !== undefined && provider !== undefined && { provider, token };
        this.#keeper.save(
          { ...tokens, ...(providerToken && { providerToken }) },
          purpose === 'recovery',
        );
        return consent;
      } catch (error) {
        if (!(error instanceof AuthError) || error.code !== 'bad_code_verifier') throw error;
      }
    }
    throw new AuthError('bad_code_verifier', 'Not asked for by this phone', 400, false);
  }

  #tell(tell: () => void): void {
    if (this.#outcomes.hasListeners) tell();
    else this.#unheard = tell;
  }
}
