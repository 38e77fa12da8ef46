export interface SentMail {
  readonly type: string;
  readonly to: string;
  readonly link: string;
  readonly sent_at: string;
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
    const environment = await (await fetch('/.env')).text();
    const [url = '', key = ''] = [...environment.matchAll(/=(.*)/g)].map(([, value]) => value);
    return new Backend(url, key);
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
