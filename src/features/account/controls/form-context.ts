import { createContext } from 'react';

/** What a form tells its fields. */
export interface AuthFormScope {
  /** Messages by the names of the fields that were wrong at the last submit. */
  readonly errors: Readonly<Record<string, string | undefined>>;
  readonly clearError: (name: string) => void;
}

export const AuthFormContext = createContext<AuthFormScope>({ errors: {}, clearError: () => {} });
