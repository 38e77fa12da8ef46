import { goBackReopenQuorvel, somethingWentWrong, tryAgain } from 'virtual:spanish-texts';

/** For a view that may stand where no catalog is in reach. They are in the first bundle, so only what such a view shows. */
export const fallbackTexts = { goBackReopenQuorvel, somethingWentWrong, tryAgain };
