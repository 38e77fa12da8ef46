/*
 * Shows the theme's classes for buttons, text fields, cards and dividers on native elements, as
 * one gallery piece. Each State holds one group, with its variants side by side or below each
 * other.
 */
import { State, type GalleryPiece } from '../../../dev/gallery/piece';
import { useAppLocalizations } from '../../l10n/localizations';

/**
 * Each entry is class, React key and part of the heading at once, so it must be unique. It gets an
 * enabled and a disabled button.
 */
const buttons = ['filled-button', 'outlined-button', 'text-button'];
/**
 * Without `as const`, flexWrap would widen to string, which the style prop does not accept.
 */
const row = { display: 'flex', flexWrap: 'wrap', gap: 12, alignItems: 'center' } as const;

function Controls() {
  const texts = useAppLocalizations();
  return (
    <>
      {buttons.map((className) => (
        <State key={className} name={`${className}, disabled too`}>
          <div style={row}>
            <button type="button" className={className}>
              {texts.retry}
            </button>
            <button type="button" className={className} disabled>
              {texts.retry}
            </button>
          </div>
        </State>
      ))}
      <State name="text-field: empty, filled, wrong">
        <div style={{ display: 'grid', gap: 12 }}>
          <input className="text-field" aria-label="Empty" placeholder={texts.search} />
          <input className="text-field" aria-label="Filled" defaultValue="Quorvel" />
          <input className="text-field" aria-label="Wrong" defaultValue="Quorvel" aria-invalid />
        </div>
      </State>
      <State name="card, divider">
        <div className="card" style={{ padding: 16 }}>
          Quorvel
          <hr className="divider" />
          Quorvel
        </div>
      </State>
    </>
  );
}

export default { area: 'Kit', name: 'Controls', render: Controls } satisfies GalleryPiece;
