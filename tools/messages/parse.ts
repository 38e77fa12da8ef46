// Reads the part of the ICU message format that our texts use: {name}, plural and select, nested at will.

export type MessagePart =
  | { readonly kind: 'text'; readonly text: string }
  | { readonly kind: 'argument'; readonly name: string }
  | {
      readonly kind: 'plural' | 'select';
      readonly name: string;
      /**
       * Keeps the forms in the order of the source, on which both the check and the compiled
       * conditions depend.
       */
      readonly forms: ReadonlyMap<string, Message>;
    };

export type Message = readonly MessagePart[];

/** Throws with the place of the fault when the text is no message. */
export function parseMessage(source: string): Message {
  const reader = new MessageReader(source);
  const message = reader.readMessage(undefined);
  // At the top level, reading stops before the end only at a closing brace that no placeholder has
  // opened.
  if (!reader.isAtEnd) reader.fail('a closing brace without an opening one');
  return message;
}

/**
 * A recursive descent reader with one position that all methods move forward. readMessage and
 * #readPlaceholder call each other for nested forms, and fail reports wherever the position stands
 * at that moment.
 */
class MessageReader {
  readonly #source: string;
  #position = 0;

  constructor(source: string) {
    this.#source = source;
  }

  get isAtEnd(): boolean {
    return this.#position >= this.#source.length;
  }

  /** Reads to the end or to the brace that closes this message. Inside a plural, # stands for its count. */
  readMessage(pluralName: string | undefined): Message {
    const parts: MessagePart[] = [];
    let text = '';
    const endText = (): void => {
      if (text !== '') parts.push({ kind: 'text', text });
      text = '';
    };
    // The closing brace is left unread, because only the caller knows whether it ends a form or is
    // a fault.
    while (!this.isAtEnd && !this.#sees('}')) {
      if (this.#sees('{')) {
        endText();
        parts.push(this.#readPlaceholder(pluralName));
      } else if (this.#sees('#') && pluralName !== undefined) {
        endText();
        this.#position++;
        parts.push({ kind: 'argument', name: pluralName });
      } else if (this.#sees("'")) {
        text += this.#readApostrophe();
      } else {
        // Characters gather in one string until a placeholder or the end, so neighbouring text,
        // quoted or not, becomes one part.
        text += this.#source[this.#position++];
      }
    }
    endText();
    return parts;
  }

  fail(problem: string): never {
    throw new Error(`${problem} at character ${this.#position + 1}`);
  }

  #readPlaceholder(pluralName: string | undefined): MessagePart {
    this.#expect('{');
    const name = this.#readWord(/\w+/y, 'a parameter name');
    if (this.#skip('}')) return { kind: 'argument', name };
    this.#expect(',');
    // This also accepts the beginning of a longer word: "plurall" passes here and fails at the
    // comma expected next.
    const kind = this.#readWord(/plural|select/y, '"plural" or "select"');
    this.#expect(',');
    const forms = new Map<string, Message>();
    while (!this.#skip('}')) {
      const form = this.#readWord(
        kind === 'plural' ? /=?\w+/y : /\w+/y,
        'a form or a closing brace',
      );
      if (forms.has(form)) this.fail(`the form "${form}" for the second time`);
      this.#expect('{');
      // A plural gives "#" its own name, while a select passes on that of the plural around it. In
      // "{n, plural, other {{g, select, other {#}}}}" the sign therefore stands for n. In a select
      // outside any plural it is plain text.
      forms.set(form, this.readMessage(kind === 'plural' ? name : pluralName));
      this.#expectClosingBrace();
    }
    if (!forms.has('other')) this.fail('no "other" form');
    return { kind: kind === 'plural' ? 'plural' : 'select', name, forms };
  }

  /** An apostrophe is only special before a brace, which it quotes, and before another apostrophe. */
  #readApostrophe(): string {
    // Looks one character ahead: "''" gives one apostrophe, "'s" an ordinary one, and "'{full}'"
    // gives "{full}" as text.
    const next = this.#source[this.#position + 1];
    if (next === "'") {
      this.#position += 2;
      return "'";
    }
    if (next !== '{' && next !== '}') {
      this.#position++;
      return "'";
    }
    const end = this.#source.indexOf("'", this.#position + 1);
    if (end === -1) this.fail('a quotation without an end');
    const quoted = this.#source.slice(this.#position + 1, end);
    this.#position = end + 1;
    return quoted;
  }

  #readWord(pattern: RegExp, expected: string): string {
    this.#skipBlanks();
    // The patterns are sticky, so they match exactly at this index or not at all. Without setting
    // it, they would try the start of the source.
    pattern.lastIndex = this.#position;
    const word = pattern.exec(this.#source)?.[0] ?? this.fail(`expected ${expected}`);
    this.#position += word.length;
    return word;
  }

  /**
   * Blanks are passed over even when the character isn't there, so a following fault is reported
   * at the next visible character.
   */
  #skip(character: string): boolean {
    this.#skipBlanks();
    if (!this.#sees(character)) return false;
    this.#position++;
    return true;
  }

  #expect(character: string): void {
    if (!this.#skip(character)) this.fail(`expected "${character}"`);
  }

  /** Blanks before it belong to the message that it closes. */
  #expectClosingBrace(): void {
    // Doesn't use #expect, which would skip blanks first; here readMessage has already taken them
    // as text, so this fails only at the end of the source.
    if (!this.#sees('}')) this.fail('expected "}"');
    this.#position++;
  }

  #skipBlanks(): void {
    // Past the end the empty string matches no blank, which ends the loop.
    while (/\s/.test(this.#source[this.#position] ?? '')) this.#position++;
  }

  #sees(character: string): boolean {
    return this.#source[this.#position] === character;
  }
}
