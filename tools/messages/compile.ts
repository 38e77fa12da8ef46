// Turns texts into code, so that nothing is parsed at run time and a plain text is a plain string.
import { parseMessage, type Message, type MessagePart } from './parse.ts';
import type { Keys, Language, Texts } from './sources.ts';

/** The module with the whole catalog of a language. A text that isn't translated yet is the English one. */
export function compileCatalog(
  language: Language,
  keys: Keys,
  texts: Texts,
  english: Texts,
): string {
  const members = Object.entries(keys).map(([key, { params = {} }]) => {
    // Only a missing key falls back to English; an empty translation stays empty.
    const text = compileText(texts[key] ?? english[key]);
    const parameters = Object.keys(params);
    // A text with parameters becomes a function that takes them in the order of the keys file: "Hi
    // {name}" gives greeting: (name) => `Hi ${name}`.
    return `  ${key}: ${parameters.length === 0 ? text : `(${parameters.join(', ')}) => ${text}`},`;
  });
  return [
    ...(language === 'ru' ? pluralHelper(language) : []),
    'export default {',
    `  formatLocale: ${JSON.stringify(language)},`,
    ...members,
    '};',
    '',
  ].join('\n');
}

/** A module with an export for each plain text, of which a bundle keeps only what it uses. */
export function compilePlainTexts(keys: Keys, texts: Texts, english: Texts): string {
  // Each key is the name of a constant here, so it has to be a valid identifier. Texts with
  // parameters are left out.
  return Object.entries(keys)
    .filter(([, { params }]) => params === undefined)
    .map(([key]) => `export const ${key} = ${compileText(texts[key] ?? english[key])};\n`)
    .join('');
}

/** The catalog's type. Each member shows its English text in the editor. */
export function compileTypes(keys: Keys, english: Texts): string {
  const members = Object.entries(keys).map(([key, { params = {}, note }]) => {
    const parameters = Object.entries(params).map(
      ([name, type]) => `${name}: ${type === 'int' ? 'number' : 'string'}`,
    );
    const type = parameters.length === 0 ? 'string' : `(${parameters.join(', ')}) => string`;
    const comment = [english[key] ?? '', ...(note === undefined ? [] : [note])].join(' | ');
    return `  /** ${comment.replaceAll('*/', '* /').replaceAll('\n', ' ')} */\n  readonly ${key}: ${type};`;
  });
  return [
    'export interface AppLocalizations {',
    '  /** The locale for dates and numbers. */',
    "  readonly formatLocale: 'en' | 'es' | 'hi' | 'pt' | 'ru';",
    ...members,
    '}',
    '',
  ].join('\n');
}

function compileText(text = ''): string {
  return compileMessage(parseMessage(text));
}

function compileMessage(message: Message): string {
  const [first] = message;
  if (first === undefined) return '""';
  if (message.length === 1 && first.kind === 'text') return JSON.stringify(first.text);
  // A lone plural or select is already an expression that gives a string. A lone argument goes on
  // to the template instead, so that a number such as {count} comes out as a string too.
  if (message.length === 1 && first.kind !== 'argument') return compilePart(first);
  const pieces = message.map((part) =>
    part.kind === 'text' ? escapeForTemplate(part.text) : `\${${compilePart(part)}}`,
  );
  return `\`${pieces.join('')}\``;
}

function compilePart(part: MessagePart): string {
  if (part.kind === 'text') return JSON.stringify(part.text);
  if (part.kind === 'argument') return part.name;
  // Forms are messages themselves, so they are compiled first, and nested choices end up inside
  // the outer expression.
  const forms = new Map([...part.forms].map(([form, message]) => [form, compileMessage(message)]));
  if (part.kind === 'select') return chooseByTests(forms, (form) => `${part.name} === "${form}"`);
  // Without a "one" form, the forms are taken as exact numbers: "=1" loses its sign and becomes
  // count === 1. With one, the code calls the plural helper, which compileCatalog puts only into
  // the Russian module.
  if (!forms.has('one')) return chooseByTests(forms, (form) => `${part.name} === ${form.slice(1)}`);
  const members = [...forms].map(([form, text]) => `${form}: ${text}`);
  return `plural(${part.name}, { ${members.join(', ')} })`;
}

/**
 * Builds a chain of conditions in the order of the forms, with "other" as the last resort wherever
 * it stands. "=1 {1 room} other {{count} rooms}" gives (count === 1 ? "1 room" : `${count}
 * rooms`). The parser rejects a choice without "other", so that form is there.
 */
function chooseByTests(forms: ReadonlyMap<string, string>, test: (form: string) => string): string {
  const tests = [...forms]
    .filter(([form]) => form !== 'other')
    .map(([form, text]) => `${test(form)} ? ${text} : `);
  return `(${tests.join('')}${forms.get('other')})`;
}

/**
 * The names that select returns have to match the form names in the texts: in Russian 1 and 21
 * give "one", 2 gives "few" and 5 gives "many".
 */
function pluralHelper(language: Language): string[] {
  return [
    `const rules = new Intl.PluralRules(${JSON.stringify(language)});`,
    'const plural = (count, forms) => forms[rules.select(count)];',
  ];
}

function escapeForTemplate(text: string): string {
  // Puts a backslash before each backslash, backtick and "${", which would otherwise end or change
  // the template. A dollar sign without a brace, as in "$5", stays as it is.
  return text.replaceAll(/[\\`]|\$(?=\{)/g, String.raw`\$&`);
}
