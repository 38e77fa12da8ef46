export const LOGIN_CALLBACK = 'com.shardfall.quorvel://login-callback';

export type CallbackLink =
  | { readonly type: 'code'; readonly code: string }
  | { readonly type: 'refusal'; readonly code: string };

/**
 * What a link back from the browser brings, or undefined when it isn't such a link. Anybody can make one, so only its
 * code is used, which is worth nothing without this phone's verifier; tokens and texts in it never are.
 */
export function readCallbackLink(link: string): CallbackLink | undefined {
  const [address = '', query = ''] = (link.split('#', 1)[0] ?? '').split('?', 2);
  if (address.replace(/\/$/, '') !== LOGIN_CALLBACK) return undefined;
  const values = new URLSearchParams(query);
  const error = values.get('error');
  const errorCode = values.get('error_code');
  if (error !== null || errorCode !== null) {
    // Discord gave no verified address: the backend has no word for it, only this text.
    if (/error getting user email/i.test(values.get('error_description') ?? ''))
      return { type: 'refusal', code: 'provider_email_needs_verification' };
    const isNumber = /^\d+$/.test(errorCode ?? '');
    return { type: 'refusal', code: readWord(isNumber ? error : errorCode || error) };
  }
  const code = values.get('code');
  return code ? { type: 'code', code } : undefined;
}

function readWord(value: string | null): string {
  return value !== null && /^\w{1,60}$/.test(value) ? value : 'bad_oauth_callback';
}
