import { encodeBase64Url } from '../../core/base64';
import type { OAuthProvider } from './auth';
import type { SessionStorage } from './session-keeper';

/** A way into the account through the browser or a mail, started on this phone and not finished yet. */
export interface Consent {
  /** Proves that the code that comes back was asked for by this phone. */
  readonly verifier: string;
  readonly purpose: 'signIn' | 'link' | 'recovery';
  readonly provider?: OAuthProvider;
  /** Linking is for the user who asked for it, and for nobody who signed in meanwhile. */
  readonly userId?: string;
}

export interface Challenge {
  readonly code_challenge: string;
  readonly code_challenge_method: 's256' | 'plain';
}

interface Entry {
  readonly open: readonly Consent[];
  readonly usedCodes: readonly string[];
}

const STORAGE_KEY = 'quorvel.consents';

/** Codes live for minutes and recovery links for a day; nobody has more of them open than that. */
const MAX_OPEN_CONSENTS = 5;

/** The phone may hand over a link again when it restarts the app, but none that is long past. */
const MAX_USED_CODES = 10;

/**
 * The consents that are under way. They outlive renewed tokens, sign-outs and a killed app, and one ends only when its
 * own code was exchanged.
 */
export class Consents {
  readonly #storage: SessionStorage;
  /** What a full storage did not take. It serves for as long as the app runs. */
  #unsaved: Entry | undefined;

  constructor(storage: SessionStorage) {
    this.#storage = storage;
  }

  /** The newest first. */
  get open(): readonly Consent[] {
    return this.#read().open;
  }

  add(consent: Consent): void {
    const { open, usedCodes } = this.#read();
    this.#write({ open: [consent, ...open].slice(0, MAX_OPEN_CONSENTS), usedCodes });
  }

  isUsed(code: string): boolean {
    return this.#read().usedCodes.includes(code);
  }

  /** No link with this code is tried again. The consent that it belonged to is over. */
  finish(code: string, consent?: Consent): void {
    const { open, usedCodes } = this.#read();
    this.#write({
      open: open.filter(({ verifier }) => verifier !== consent?.verifier),
      usedCodes: [code, ...usedCodes].slice(0, MAX_USED_CODES),
    });
  }

  #read(): Entry {
    if (this.#unsaved !== undefined) return this.#unsaved;
    try {
      const entry = JSON.parse(this.#storage.getItem(STORAGE_KEY) ?? '{}') as Partial<Entry>;
      return { open: entry.open ?? [], usedCodes: entry.usedCodes ?? [] };
    } catch {
      return { open: [], usedCodes: [] };
    }
  }

  #write(entry: Entry): void {
    try {
      this.#storage.setItem(STORAGE_KEY, JSON.stringify(entry));
      this.#unsaved = undefined;
    } catch {
      this.#unsaved = entry;
    }
  }
}

export function createVerifier(): string {
  return encodeBase64Url(crypto.getRandomValues(new Uint8Array(48)));
}

export async function createChallenge(verifier: string): Promise<Challenge> {
  // Pages that are neither local nor encrypted have no digest; only development meets them.
  if ((crypto.subtle as SubtleCrypto | undefined) === undefined)
    return { code_challenge: verifier, code_challenge_method: 'plain' };
  const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(verifier));
  return {
    code_challenge: encodeBase64Url(new Uint8Array(digest)),
    code_challenge_method: 's256',
  };
}
