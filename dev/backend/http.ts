import {
  createServer,
  type IncomingHttpHeaders,
  type IncomingMessage,
  type Server,
  type ServerResponse,
} from 'node:http';

export interface BackendRequest {
  readonly method: string;
  readonly path: string;
  readonly query: URLSearchParams;
  readonly headers: IncomingHttpHeaders;
  readonly body: Buffer;
  /** This server as the caller knows it, for addresses that lead back here. */
  readonly origin: string;
  readonly isFromThisMachine: boolean;
}

export interface BackendAnswer {
  readonly status?: number;
  readonly headers?: Readonly<Record<string, string>>;
  /** Bytes go out as they are, everything else as JSON. */
  readonly body?: unknown;
  /** The connection breaks in place of an answer. */
  readonly isCut?: boolean;
}

export type Handler = (request: BackendRequest) => BackendAnswer | Promise<BackendAnswer>;

/** Thrown to refuse a call. The client hands code, message and hint on to the app. */
export class Refusal extends Error {
  readonly status: number;
  readonly code: string;
  readonly hint: string | null;

  constructor(status: number, code: string, message: string, hint: string | null = null) {
    super(message);
    this.status = status;
    this.code = code;
    this.hint = hint;
  }
}

/** What a database function answers when it says no; the app knows the word. */
export function refuse(word: string, hint: string | null = null): Refusal {
  return new Refusal(400, 'P0001', word, hint);
}

/** The app's page comes from another origin. The star alone does not cover 'authorization'. */
const CORS_HEADERS = {
  'access-control-allow-origin': '*',
  'access-control-allow-headers': '*, authorization',
  'access-control-allow-methods': 'GET, HEAD, POST, PUT, PATCH, DELETE',
  'access-control-expose-headers': '*',
  'access-control-max-age': '600',
};

export function createHttpServer(handler: Handler): Server {
  return createServer((message, response) => void answer(handler, message, response));
}

export function readJson(request: BackendRequest): unknown {
  if (request.body.length === 0) return {};
  try {
    return JSON.parse(request.body.toString());
  } catch {
    throw new Refusal(400, 'PGRST102', 'Empty or invalid json');
  }
}

export function toAnswer(error: unknown): BackendAnswer {
  if (error instanceof Refusal) {
    const { status, code, message, hint } = error;
    return { status, body: { code, message, hint, details: null } };
  }
  console.error(error); // A mistake in the backend itself.
  const message = String(error);
  return { status: 500, body: { code: 'XX000', message, hint: null, details: null } };
}

async function answer(
  handler: Handler,
  message: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  if (message.method === 'OPTIONS') {
    response.writeHead(204, CORS_HEADERS).end();
    return;
  }
  const result = await readRequest(message).then(handler).catch(toAnswer);
  if (result.isCut === true) {
    message.socket.destroy();
    return;
  }
  const { status = 200, headers, body } = result;
  const isJson = body !== undefined && !(body instanceof Buffer);
  const type = isJson ? { 'content-type': 'application/json' } : undefined;
  response.writeHead(status, { ...CORS_HEADERS, ...type, ...headers });
  response.end(isJson ? JSON.stringify(body) : body);
}

async function readRequest(message: IncomingMessage): Promise<BackendRequest> {
  const origin = `http://${message.headers.host ?? 'localhost'}`;
  const url = new URL(message.url ?? '/', origin);
  const chunks: Buffer[] = [];
  for await (const chunk of message) chunks.push(chunk as Buffer);
  return {
    method: message.method ?? 'GET',
    path: decodeURIComponent(url.pathname),
    query: url.searchParams,
    headers: message.headers,
    body: Buffer.concat(chunks),
    origin,
    isFromThisMachine: /^(::ffff:)?127\.|^::1$/.test(message.socket.remoteAddress ?? ''),
  };
}
