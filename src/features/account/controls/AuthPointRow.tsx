/*
 * Renders one list item with a check icon in front of the text, so it belongs inside a list
 * element.
 */
import { Icon } from '../../../ui/icons/Icon';
import { checkCircleIcon } from '../../../ui/icons/icons';
import { hindiAdjusted } from '../../../ui/text/hindi';
import styles from './AuthPointRow.module.css';

/** One good reason, in a list. */
export function AuthPointRow({ text }: { readonly text: string }) {
  return (
    <li className={`${styles.row} ${hindiAdjusted}`}>
      <Icon icon={checkCircleIcon} size={22} color="#f44fd1" />
      {text}
    </li>
  );
}
