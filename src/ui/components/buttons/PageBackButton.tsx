import { useContext } from 'react';
import { useAppLocalizations } from '../../../l10n/localizations';
import { arrowBackIcon } from '../../icons/icons';
import { RouteContext } from '../../navigation/context';
import { IconButton } from './IconButton';

/** Closes the page that it stands on, as the phone's back button would. On the first page of a stack it does nothing. */
export function PageBackButton() {
  const texts = useAppLocalizations();
  const route = useContext(RouteContext);
  return (
    <IconButton
      icon={arrowBackIcon}
      label={texts.back}
      onPress={() => void route?.navigator.handleBack()}
    />
  );
}
