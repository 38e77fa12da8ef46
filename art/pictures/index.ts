import type { Picture } from '../drawing/browser.ts';
import { authPictures } from './auth.ts';
import { balancePictures } from './balance.ts';
import { calendarPictures } from './calendar.ts';
import { eventPictures, newsPictures } from './covers.ts';
import { decorationPictures } from './decorations.ts';
import { guidePictures } from './guides.ts';
import { nameplatePictures } from './nameplates.ts';
import { portraitPictures } from './portraits.ts';
import { rewardPictures } from './rewards.ts';
import { roomPictures } from './rooms.ts';
import { stickerPictures } from './stickers.ts';
import { streamPictures } from './streams.ts';
import { wordmarkPictures } from './wordmark.ts';

/** Every picture that the export writes. */
export const pictures: readonly Picture[] = [
  ...authPictures,
  ...roomPictures,
  ...wordmarkPictures,
  ...balancePictures,
  ...rewardPictures,
  ...stickerPictures,
  ...decorationPictures,
  ...nameplatePictures,
  ...portraitPictures,
  ...newsPictures,
  ...eventPictures,
  ...guidePictures,
  ...streamPictures,
  ...calendarPictures,
];
