import type { BackendAnswer, BackendRequest } from './http.ts';

export type CallKind = 'rpc' | 'table' | 'auth' | 'function' | 'storage' | 'outside';

/** A call that the backend received. */
export interface ReceivedCall {
  readonly kind: CallKind;
  /** The function, the table or the path; calls for a token have their grant behind it, as in 'token?grant_type=pkce'. */
  readonly name: string;
  readonly schema: string;
  readonly method: string;
  readonly query: Readonly<Record<string, string>>;
  readonly body: unknown;
  readonly user: string | undefined;
}

/** What the next calls that match get in place of, or before, the true answer. */
export interface AnswerRule {
  readonly kind?: CallKind;
  readonly name?: string;
  readonly schema?: string;
  /** The user's id. */
  readonly user?: string;
  /** How many calls; one when missing. 0 ends the rules for the same calls. */
  readonly times?: number;
  readonly delayMs?: number;
  readonly status?: number;
  readonly body?: unknown;
  /** Short for the error that a refusing function or sign-in gives with this word. */
  readonly error?: string;
  readonly hint?: string;
  /** Breaks the connection: before the call has any effect, or after it, so that only the answer is lost. */
  readonly cut?: boolean | 'before' | 'after';
}

/** Enough for the longest test; a backend that runs for days must not grow. */
const MOST_CALLS_KEPT = 2000;

/** Remembers what was asked, and answers what a test has ordered. */
export class Calls {
  #received: ReceivedCall[] = [];
  #rules: { readonly rule: AnswerRule; timesLeft: number }[] = [];

  get received(): readonly ReceivedCall[] {
    return this.#received;
  }

  clear(): void {
    this.#received = [];
    this.#rules = [];
  }

  order(rule: AnswerRule): void {
    const { times = 1 } = rule;
    if (times === 0)
      this.#rules = this.#rules.filter(
        ({ rule: other }) => other.kind !== rule.kind || other.name !== rule.name,
      );
    else this.#rules.push({ rule, timesLeft: times });
  }

  async answer(
    call: ReceivedCall,
    answerTruly: () => BackendAnswer | Promise<BackendAnswer>,
  ): Promise<BackendAnswer> {
    this.#received.push(call);
    if (this.#received.length > MOST_CALLS_KEPT) this.#received.shift();
    const rule = this.#takeRule(call);
    if (rule === undefined) return answerTruly();
    if (rule.delayMs !== undefined) await wait(rule.delayMs);
    if (rule.cut === 'after') await answerTruly();
    if (rule.cut !== undefined && rule.cut !== false) return { isCut: true };
    return createAnswer(rule, call.kind) ?? answerTruly();
  }

  #takeRule(call: ReceivedCall): AnswerRule | undefined {
    const found = this.#rules.find(({ rule }) => isAbout(rule, call));
    if (found === undefined) return undefined;
    found.timesLeft--;
    if (found.timesLeft <= 0) this.#rules.splice(this.#rules.indexOf(found), 1);
    return found.rule;
  }
}

export function describeCall(
  kind: CallKind,
  { method, path, query, headers, body }: BackendRequest,
  user: string | undefined,
): ReceivedCall {
  const grant = path === 'token' ? `?grant_type=${query.get('grant_type')}` : '';
  const schema = headers['content-profile'] ?? headers['accept-profile'] ?? 'public';
  return {
    kind,
    name: path + grant,
    schema: String(schema),
    method,
    query: Object.fromEntries(query),
    body: parse(body),
    user,
  };
}

function parse(body: Buffer): unknown {
  if (body.length === 0) return undefined;
  try {
    return JSON.parse(body.toString());
  } catch {
    return body.toString();
  }
}

function isAbout(rule: AnswerRule, call: ReceivedCall): boolean {
  return (
    [undefined, call.kind].includes(rule.kind) &&
    [undefined, call.name, call.name.replace(/\?.*/, '')].includes(rule.name) &&
    [undefined, call.schema].includes(rule.schema) &&
    [undefined, call.user].includes(rule.user)
  );
}

/** Undefined when the rule only waits. */
function createAnswer(rule: AnswerRule, kind: CallKind): BackendAnswer | undefined {
  const { status = 200, body, error, hint = null } = rule;
  if (error !== undefined) {
    const code = rule.status ?? 400;
    if (kind === 'auth') return { status: code, body: { code, error_code: error, msg: error } };
    if (kind === 'function') return { status: code, body: { error } };
    return { status: code, body: { code: 'P0001', message: error, hint, details: null } };
  }
  if (rule.status === undefined && body === undefined) return undefined;
  // An error page of a gateway is no JSON, but a function may well answer a bare text.
  if (typeof body !== 'string' || status < 400) return { status, body };
  return { status, headers: { 'content-type': 'text/html' }, body: Buffer.from(body) };
}

async function wait(ms: number): Promise<void> {
  await new Promise((resolve) => setTimeout(resolve, ms));
}
