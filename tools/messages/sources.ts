import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';

export const languages = ['en', 'es', 'hi', 'pt', 'ru'] as const;
export type Language = (typeof languages)[number];

export interface MessageKey {
  /** The part of the app that shows the text. */
  readonly area: string;
  /** In the order in which the text's function takes them. A plain text has none. */
  readonly params?: Readonly<Record<string, 'int' | 'text'>>;
  /** What a translator can't see from the English text. */
  readonly note?: string;
}

export type Keys = Readonly<Record<string, MessageKey>>;
export type Texts = Readonly<Record<string, string>>;
export type TextsByLanguage = Readonly<Record<Language, Texts>>;

export const messageFolder = resolve('src/l10n/messages');
export const keysFile = resolve('src/l10n/keys.json');

export function readKeys(): Keys {
  return readJson(keysFile) as Keys;
}

export function readTexts(language: Language): Texts {
  return readJson(`${messageFolder}/${language}.json`) as Texts;
}

export function readAllTexts(): TextsByLanguage {
  return {
    en: readTexts('en'),
    es: readTexts('es'),
    hi: readTexts('hi'),
    pt: readTexts('pt'),
    ru: readTexts('ru'),
  };
}

function readJson(path: string): unknown {
  return JSON.parse(readFileSync(path, 'utf8'));
}
