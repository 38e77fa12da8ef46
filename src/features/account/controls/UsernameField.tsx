import { useAppLocalizations } from '../../../l10n/localizations';
import { personOutlineIcon } from '../../../ui/icons/icons';
import { AuthTextField } from './AuthTextField';
import { MAX_USERNAME_LENGTH } from './validators';

interface UsernameFieldProps {
  readonly isLast?: boolean;
  readonly helperText?: string;
  readonly onChange?: (value: string) => void;
}

/** The name that other players see. Other letters can't even be typed. */
export function UsernameField(props: UsernameFieldProps) {
  const texts = useAppLocalizations();
  return (
    <AuthTextField
      name="username"
      label={texts.username}
      icon={personOutlineIcon}
      // Not 'username': one signs in with the address, and that is what password managers have to keep.
      autoComplete="nickname"
      clean={keepNameLetters}
      {...props}
    />
  );
}

/** Cuts to length only afterwards, so that a pasted name with blanks around it stays whole. */
function keepNameLetters(value: string): string {
  return value.replaceAll(/[^A-Za-z0-9_]/g, '').slice(0, MAX_USERNAME_LENGTH);
}
