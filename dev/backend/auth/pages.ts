/*
 * Builds the small HTML pages that the auth endpoints show in a browser. answerPage wraps ready
 * markup in one shared frame and returns it as a UTF-8 buffer; the confirmation page and the
 * consent page in providers.ts both go through it. It escapes the title but not the content, so
 * whoever builds the content must put outside text through escapeHtml first.
 */
import type { BackendAnswer } from '../http.ts';

const CONFIRMED: Readonly<Record<string, readonly [title: string, text: string]>> = {
  es: ['Correo confirmado', 'Ya puedes volver a la aplicación.'],
  'pt-BR': ['E-mail confirmado', 'Você já pode voltar ao aplicativo.'],
  en: ['E-mail confirmed', 'You can go back to the app now.'],
  hi: ['ईमेल की पुष्टि हो गई', 'अब आप ऐप पर वापस जा सकते हैं।'],
  ru: ['Адрес подтверждён', 'Можно вернуться в приложение.'],
};

/** Our web site's page at the end of a confirmation link. */
export function answerConfirmedPage(query: URLSearchParams): BackendAnswer {
  // lang=ru picks the Russian pair; lang=fr or no lang at all falls to English.
  const [title, text] = CONFIRMED[query.get('lang') ?? ''] ?? CONFIRMED['en']!;
  const isRefused = query.has('error');
  return isRefused
    ? answerPage('Quorvel', `<h1>${escapeHtml(query.get('error_description') ?? 'Error')}</h1>`)
    : answerPage(title, `<h1>${title}</h1><p>${text}</p>`);
}

export function answerPage(title: string, content: string): BackendAnswer {
  const page = `<!doctype html><meta charset="utf-8"><title>${escapeHtml(title)}</title>
<meta name="viewport" content="width=device-width">
<style>
  body { margin: 0 auto; max-width: 24rem; padding: 3rem 1.5rem; background: #101318; color: #f4f5f7; font: 1rem/1.5 system-ui }
  h1 { font-size: 1.4rem }
  a { display: block; margin: .75rem 0; padding: .9rem 1rem; border-radius: .75rem; background: #1b2229; color: inherit; text-decoration: none }
  a:hover, a:focus-visible { outline: 2px solid #b6e65b }
  small { display: block; color: #9aa3ad }
</style>
${content}`;
  return { headers: { 'content-type': 'text/html; charset=utf-8' }, body: Buffer.from(page) };
}

export function escapeHtml(text: string): string {
  // A single pass, so the ampersands it writes aren't escaped again. Quotes are covered too, which
  // lets the result stand inside an attribute.
  return text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);
}
