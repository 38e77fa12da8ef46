/*
 * Provides what the backend knows about the signed-in account: its profile and its linked
 * identities. Both watch the session, so they are fetched anew when it changes.
 */
import { asyncProvider } from '../../../core/state/async';
import { authServiceProvider } from '../session/auth-service';
import type { LinkedIdentity } from '../session/auth-user';
import { sessionProvider } from '../session/session';
import { profileServiceProvider, type AccountProfile } from './profile-service';

/** Undefined for nobody, and for an account without a profile. */
export const accountProfileProvider = asyncProvider<AccountProfile | undefined>(
  'accountProfile',
  async (ref) => {
    const service = ref.watch(profileServiceProvider);
    // Without a session this is undefined at once, and the backend isn't asked.
    return ref.watch(sessionProvider) && service.fetchAccountProfile();
  },
);

export const linkedIdentitiesProvider = asyncProvider<readonly LinkedIdentity[]>(
  'linkedIdentities',
  async (ref) => {
    const service = ref.watch(authServiceProvider);
    // Nobody signed in means an empty list here, so readers needn't handle undefined.
    return ref.watch(sessionProvider) === undefined ? [] : service.listLinkedIdentities();
  },
);
