/*
 * Joins the picture lists of the sticker modules into one, in the order written here, heroes first
 * and tombstones last. It draws nothing itself, and items keep the order of their own list.
 */
import type { Picture } from '../drawing/browser.ts';
import { factionStickers } from './faction-stickers.ts';
import { feastStickers } from './feast-stickers.ts';
import { gesturePictures } from './gestures.ts';
import { heroStickers } from './hero-stickers.ts';
import { medalPictures } from './medals.ts';
import { moodPictures } from './moods.ts';
import { sprayPictures } from './sprays.ts';
import { tombstonePictures } from './tombstones.ts';

export const stickerPictures: readonly Picture[] = [
  ...heroStickers,
  ...moodPictures,
  ...gesturePictures,
  ...factionStickers,
  ...feastStickers,
  ...medalPictures,
  ...sprayPictures,
  ...tombstonePictures,
];
