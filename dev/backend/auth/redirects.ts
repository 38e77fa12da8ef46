import type { BackendAnswer, BackendRequest } from '../http.ts';

const APP_CALLBACK = 'com.shardfall.quorvel://login-callback';
const CONFIRMED_PAGE = /^https:\/\/[\w.-]+(?::\d+)?\/verificado\?lang=(es|pt-BR|en|hi|ru)$/;
/** Where links end whose own address isn't allowed. */
const FALLBACK = 'https://quorvel.example/verificado?lang=es';

/** Where the caller wants to come back to, if that is one of our own places. */
export function readRedirect({ query }: BackendRequest): string {
  const wanted = query.get('redirect_to') ?? '';
  const isAllowed = wanted.replace(/\/$/, '') === APP_CALLBACK || CONFIRMED_PAGE.test(wanted);
  return isAllowed ? wanted : FALLBACK;
}

/** Sends the browser on. The web site's only page that matters here is served by this server itself. */
export function redirect(
  request: BackendRequest,
  address: string,
  values: Readonly<Record<string, string>>,
): BackendAnswer {
  const url = new URL(address);
  for (const [name, value] of Object.entries(values)) url.searchParams.set(name, value);
  const isSite = url.protocol === 'https:';
  const location = isSite ? `${request.origin}${url.pathname}${url.search}` : url.href;
  return { status: 303, headers: { location } };
}
