import type { BackendAnswer, BackendRequest } from '../http.ts';
import { answerPage } from './pages.ts';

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

/** Sends the browser on. A browser on a developer's machine can reach neither the app's scheme nor our web site. */
export function redirect(
  request: BackendRequest,
  address: string,
  values: Readonly<Record<string, string>>,
): BackendAnswer {
  const url = new URL(address);
  for (const [name, value] of Object.entries(values)) url.searchParams.set(name, value);
  const isPerson = request.headers['sec-fetch-mode'] === 'navigate';
  if (!isPerson) return { status: 303, headers: { location: url.href } };
  if (url.protocol === 'https:')
    return { status: 303, headers: { location: `${request.origin}${url.pathname}${url.search}` } };
  return answerPage('Quorvel', handOver(url.href));
}

/** The simulated phone shows this page in a frame or a tab, and opens the link in the app. */
function handOver(link: string): string {
  const text = JSON.stringify(link).replaceAll('<', String.raw`\u003c`);
  return `<h1>Back to the app</h1>
<p>The app goes on from here. You can close this page.</p>
<script>(window.opener ?? window.parent).postMessage({ type: 'open-link', link: ${text} }, '*');</script>`;
}
