/*
 * Draws a card that opens and closes, and keeps which it was in localStorage under its title. Two
 * cards with the same title would share that entry. Erasing the phone spares it, thanks to the
 * prefix.
 */
import { useState, type ReactNode } from 'react';
import { expandMoreIcon } from '../../../src/ui/icons/icons';
import { Icon } from '../../../src/ui/icons/Icon';
import { PAGE_PREFIX } from './kept-storage';

interface SectionProps {
  readonly title: string;
  /** A short word on what is inside. */
  readonly note?: ReactNode;
  readonly isOpenAtFirst?: boolean;
  /**
   * Mounted only while the card is open, so their own state is lost on closing.
   */
  readonly children: ReactNode;
}

/** One card of controls. It remembers whether it was open. */
export function Section({ title, note, isOpenAtFirst = false, children }: SectionProps) {
  const key = `${PAGE_PREFIX}${title}`;
  // isOpenAtFirst counts only until the first press; from then on a word is stored.
  const [isOpen, setIsOpen] = useState(() => {
    const kept = localStorage.getItem(key);
    return kept === null ? isOpenAtFirst : kept === 'open';
  });
  const toggle = (): void => {
    localStorage.setItem(key, isOpen ? 'closed' : 'open');
    setIsOpen(!isOpen);
  };
  return (
    <section className="card">
      <h2>
        <button type="button" aria-expanded={isOpen} onClick={toggle}>
          {title}
          <span className="note">{note}</span>
          <Icon icon={expandMoreIcon} size={20} />
        </button>
      </h2>
      {isOpen && <div className="card-body">{children}</div>}
    </section>
  );
}
