import { useState } from 'react';
import { useAppLocalizations } from '../../../l10n/localizations';
import { IconButton } from '../../../ui/components/buttons/IconButton';
import {
  lockOutlineIcon,
  visibilityOffOutlineIcon,
  visibilityOutlineIcon,
} from '../../../ui/icons/icons';
import styles from './AuthPasswordField.module.css';
import { AuthTextField } from './AuthTextField';

interface AuthPasswordFieldProps {
  /** 'password' when missing. */
  readonly name?: string;
  readonly label?: string;
  /** Whether the password is being chosen, so that the phone offers a strong one. */
  readonly isNew?: boolean;
  readonly isLast?: boolean;
}

/** A password, which the user can make visible. */
export function AuthPasswordField({
  name = 'password',
  label,
  isNew = false,
  isLast = true,
}: AuthPasswordFieldProps) {
  const texts = useAppLocalizations();
  const [isVisible, setIsVisible] = useState(false);
  return (
    <AuthTextField
      name={name}
      label={label ?? texts.password}
      icon={lockOutlineIcon}
      type={isVisible ? 'text' : 'password'}
      autoComplete={isNew ? 'new-password' : 'current-password'}
      isLast={isLast}
      suffix={
        // The text keeps the focus, or the keyboard would go away.
        <span onMouseDown={(event) => event.preventDefault()}>
          <IconButton
            className={styles.toggle}
            icon={isVisible ? visibilityOffOutlineIcon : visibilityOutlineIcon}
            label={isVisible ? texts.hidePassword : texts.showPassword}
            onPress={() => setIsVisible(!isVisible)}
          />
        </span>
      }
    />
  );
}
