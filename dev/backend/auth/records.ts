/*
 * Holds the shape of users and their identities, the table that stores them and the helpers that
 * the auth code shares. createIdentity makes an identity, providers.ts appends it to a user's
 * list, and describeUser turns the stored row into what a client receives.
 */
import { randomUUID } from 'node:crypto';
import type { Table } from '../area.ts';
import type { Row, Store } from '../store.ts';

export type Provider = 'email' | 'discord' | 'google';

export type Identity = {
  /**
   * Our own random id, by which unlinkIdentity picks; connectAccount compares provider and id
   * instead.
   */
  readonly identity_id: string;
  /** The account's id at the provider. */
  readonly id: string;
  readonly provider: Provider;
  readonly identity_data: Row;
};

export type User = {
  readonly id: string;
  readonly email: string | null;
  readonly email_confirmed_at: string | null;
  /** Waits for its confirmation. */
  readonly new_email: string | null;
  readonly password: string | null;
  readonly is_anonymous: boolean;
  /** In the order in which they were added: the app compares whole users. */
  readonly identities: readonly Identity[];
  readonly user_metadata: Row;
  readonly created_at: string;
};

export const users: Table<User> = {
  name: 'auth.users',
  key: ['id'],
  unique: ['email'],
  blank: (now) => ({
    id: randomUUID(),
    email: null,
    email_confirmed_at: null,
    new_email: null,
    password: null,
    is_anonymous: false,
    identities: [],
    user_metadata: {},
    created_at: now,
  }),
};

/** The user as the client may see it. */
export function describeUser(user: User): Row {
  // The password is named just to keep it out of rest. A null address becomes an empty text, while
  // email_confirmed_at and new_email drop out when null.
  const { password: _password, email, email_confirmed_at, new_email, ...rest } = user;
  // Repeats stay in: email, then google twice, gives three entries and email as the main provider.
  const providers = user.identities.map((identity) => identity.provider);
  return {
    ...rest,
    aud: 'authenticated',
    role: 'authenticated',
    email: email ?? '',
    ...(email_confirmed_at !== null && { email_confirmed_at }),
    ...(new_email !== null && { new_email }),
    app_metadata: { provider: providers[0], providers },
  };
}

/**
 * sub is set first, so a sub in data would replace it.
 */
export function createIdentity(provider: Provider, id: string, data: Row): Identity {
  return { identity_id: randomUUID(), id, provider, identity_data: { sub: id, ...data } };
}

export function findIdentity(user: User | undefined, provider: Provider): Identity | undefined {
  return user?.identities.find((identity) => identity.provider === provider);
}

export function findUserByEmail(store: Store, email: string): User | undefined {
  // Lowers the wanted address alone, so rows must hold theirs in lower case to be found.
  return store.find(users, { email: email.toLowerCase() });
}
