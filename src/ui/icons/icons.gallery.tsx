/*
 * Shows whatever the icons module exports, ten to a row, so a new outline appears here without a
 * change; its export name is the `title`.
 */
import type { GalleryPiece } from '../../../dev/gallery/piece';
import { Icon } from './Icon';
import * as icons from './icons';

function Icons() {
  return (
    <div style={{ display: 'grid', gridTemplateColumns: 'repeat(10, 1fr)', gap: 12, padding: 20 }}>
      {Object.entries(icons).map(([name, icon]) => (
        <span key={name} title={name}>
          <Icon icon={icon} size={24} />
        </span>
      ))}
    </div>
  );
}

export default { area: 'Kit', name: 'Icons', render: Icons } satisfies GalleryPiece;
