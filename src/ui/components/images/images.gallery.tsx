/*
 * Draws the picture components side by side in the gallery, each with a picture, without one and,
 * for the two avatars, with one that can't be loaded. The samples are fixed props, so the
 * fallbacks can be compared at a glance. The default export hands the drawing function to the
 * gallery.
 */
import { State, type GalleryPiece } from '../../../../dev/gallery/piece';
import {
  bluePoster,
  greenPortrait,
  missingPicture,
  goldPoster,
} from '../../../../dev/gallery/pictures';
import { ChannelAvatar } from './ChannelAvatar';
import { CoverImage } from './CoverImage';
import { RoomHeroImage } from './RoomHeroImage';

/**
 * `as const` keeps values such as 'wrap' as literal types, which the style prop asks for. The last
 * State spreads it and overrides the wrapping.
 */
const row = { display: 'flex', flexWrap: 'wrap', gap: 12, alignItems: 'center' } as const;

/**
 * The names try the rules of the initial: ' nova ' is trimmed and gives N, two blanks give '?',
 * and the fox stays whole because a string is taken apart by code points. A size of 50 gives a
 * default radius of 14, while 23 at size 46 makes a circle. RoomHeroImage treats an empty url like
 * none.
 */
function Images() {
  return (
    <>
      <State name="ChannelAvatar: picture, none, broken, no name, own ground, own radius">
        <div style={row}>
          <ChannelAvatar channel={{ displayName: 'Nova', avatarUrl: goldPoster }} size={50} />
          <ChannelAvatar channel={{ displayName: ' nova ' }} size={50} />
          <ChannelAvatar channel={{ displayName: 'Ágata', avatarUrl: missingPicture }} size={50} />
          <ChannelAvatar channel={{ displayName: '  ' }} size={40} />
          <ChannelAvatar
            channel={{ displayName: 'Юля' }}
            size={46}
            fallbackGradient="linear-gradient(135deg, #ff4d6d, #7a1730)"
          />
          <ChannelAvatar channel={{ displayName: '🦊 fox' }} size={46} cornerRadius={23} />
        </div>
      </State>
      <State name="RoomHeroImage: picture, none, broken">
        <div style={row}>
          <RoomHeroImage url={greenPortrait} size={56} />
          <RoomHeroImage url="" size={56} />
          <RoomHeroImage url={missingPicture} size={44} />
        </div>
      </State>
      <State name="CoverImage: cover, contain, without a picture">
        <div style={{ ...row, flexWrap: 'nowrap', height: 110 }}>
          <CoverImage url={bluePoster} placeholderIconSize={28} />
          <CoverImage url={bluePoster} fit="contain" placeholderIconSize={28} />
          <CoverImage placeholderIconSize={28} />
        </div>
      </State>
    </>
  );
}

export default { area: 'Kit', name: 'Pictures', render: Images } satisfies GalleryPiece;
