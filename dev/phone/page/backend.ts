import { readEnvironment } from '../../../src/core/environment';

export interface SentMail {
  readonly type: string;
  readonly to: string;
  readonly link: string;
}

/** The stand-in backend, with the switches that it has for development. */
export class Backend {
  readonly url: string;
  /** Another one whenever the backend has begun anew. */
  readonly key: string;

  constructor(url: string, key: string) {
    this.url = url;
    this.key = key;
  }

  static async find(): Promise<Backend> {
    const { backendUrl, publishableKey } = readEnvironment(await (await fetch('/.env')).text());
    return new Backend(backendUrl, publishableKey);
  }

  readMails(): Promise<readonly SentMail[]> {
    return this.#switch('mails', {}) as Promise<readonly SentMail[]>;
  }

  /** Where an address of the backend leads: to another one, or to a page of its own. */
  async follow(url: string): Promise<{ readonly location: string } | { readonly page: string }> {
    const { location } = (await this.#switch('open', { url })) as { location: string | null };
    return location === null ? { page: await (await fetch(url)).text() } : { location };
  }

  async #switch(name: string, body: object): Promise<unknown> {
    const options = { method: 'POST', body: JSON.stringify(body) };
    const response = await fetch(`${this.url}/_dev/${name}`, options);
    return response.json();
  }
}
