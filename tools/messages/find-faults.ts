/*
 * Compares the texts of each language with the declared keys and with the English texts, and
 * returns the differences as lines to print. For each language, keys that aren't declared come
 * first, then the declared ones in their own order. Each text is parsed and its parts are walked
 * recursively, collecting which parameters occur and whether they suit their use. An empty result
 * means that nothing was found.
 */
import { parseMessage, type Message } from './parse.ts';
import {
  languages,
  type Keys,
  type Language,
  type MessageKey,
  type TextsByLanguage,
} from './sources.ts';

/**
 * Russian has forms by the last digits. The others have one for exactly 1, and 0 takes the other form; their "one" of
 * the common rules would also take 0 in Hindi and Portuguese.
 */
const pluralForms: Readonly<Record<Language, string>> = {
  en: '=1 other',
  es: '=1 other',
  hi: '=1 other',
  pt: '=1 other',
  ru: 'one few many other',
};

/** Everything that would make a text wrong at run time, one line each. */
export function findFaults(keys: Keys, texts: TextsByLanguage): string[] {
  return languages.flatMap((language) => {
    const unknown = Object.keys(texts[language]).filter((key) => keys[key] === undefined);
    return [
      ...unknown.map((key) => `${language} ${key}: no such key in keys.json`),
      ...Object.entries(keys).flatMap(([key, description]) => {
        const text = texts[language][key];
        if (text === undefined) return [`${language} ${key}: not translated`];
        // Where English lacks the key, the text is compared with itself, so its blanks raise no
        // fault; the missing text is reported under English.
        return findTextFaults(text, texts.en[key] ?? text, description, language).map(
          (fault) => `${language} ${key}: ${fault}`,
        );
      }),
    ];
  });
}

function findTextFaults(
  text: string,
  english: string,
  { params = {} }: MessageKey,
  language: Language,
): string[] {
  let message: Message;
  try {
    message = parseMessage(text);
  } catch (error) {
    // A text that can't be parsed yields just this one fault, as there are no parts to inspect.
    return [(error as Error).message];
  }
  const used = new Set<string>();
  const faults: string[] = [];
  inspect(message);
  for (const name of Object.keys(params)) if (!used.has(name)) faults.push(`{${name}} is not used`);
  if (outerBlanks(text) !== outerBlanks(english))
    faults.push('begins or ends with other blanks than the English text');
  return faults;

  function inspect(parts: Message): void {
    for (const part of parts) {
      if (part.kind === 'text') continue;
      used.add(part.name);
      const type = params[part.name];
      if (type === undefined) faults.push(`{${part.name}} is not a parameter`);
      if (part.kind === 'argument') continue;
      // The order counts as well: "other =1" is reported although both forms are there.
      const forms = [...part.forms.keys()].join(' ');
      if (part.kind === 'plural' && forms !== pluralForms[language])
        faults.push(`the plural needs the forms ${pluralForms[language]}`);
      if (type !== undefined && type !== (part.kind === 'plural' ? 'int' : 'text'))
        faults.push(`{${part.name}} can't choose a ${part.kind} form`);
      // A parameter counts as used when it occurs in any form, however deeply nested, not
      // necessarily in all of them.
      for (const form of part.forms.values()) inspect(form);
    }
  }
}

/**
 * Joins the leading and trailing blanks with a bar, so "Hi {name}: " gives "| " and differs from
 * the "|" of "Hi {name}:".
 */
function outerBlanks(text: string): string {
  return `${/^\s*/.exec(text)?.[0]}|${/\s*$/.exec(text)?.[0]}`;
}
