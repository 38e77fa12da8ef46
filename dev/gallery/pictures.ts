/** The app's own art by full addresses, for components that load their pictures from the network. */
export const bluePoster = address('my_room_hero.jpg');
export const redPoster = address('invalid_link_hero.jpg');
export const goldPoster = address('update_hero.webp');
export const greenPortrait = address('invitation_hero.jpg');
/** Nothing answers there. */
export const missingPicture = 'https://pictures.invalid/none.webp';

function address(fileName: string): string {
  return new URL(`/assets/images/${fileName}`, location.href).href;
}
