/*
 * Runs the app's HTTP provider through a simulated phone against a real server on this machine.
 * The phone's outsideUrl points at that server, so a request for images.example arrives under
 * /outside/images.example, and the bodies table decides by path how the host behaves. Server,
 * phone and provider are made anew for each test, so phone.calls holds the calls of one test
 * alone.
 */
import { createServer, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { Container } from '../../src/core/state/container';
import { getWhole } from '../../src/platform/get-whole';
import { ConnectionError, httpProvider, type Http } from '../../src/platform/http';
import { SimulatedPhone } from './simulated-phone';

/**
 * 'picture' has 7 bytes and fits into the 10; 'more than ten bytes' has 19 and doesn't.
 */
const limits = { stepMs: 2000, maxBytes: 10 };
const bodies: Readonly<Record<string, (response: ServerResponse) => void>> = {
  '/outside/images.example/a.png': (response) => response.end('picture'),
  '/outside/images.example/stays-silent': () => {},
  '/outside/images.example/stalls': (response) => void response.write('pic'),
  '/outside/images.example/breaks': (response) =>
    void response.write('pic', () => response.destroy()),
  '/outside/images.example/runs-over': (response) => response.end('more than ten bytes'),
};

let server: Server;
let phone: SimulatedPhone;
let http: Http;

beforeEach(async () => {
  // A path that isn't in the table gets no answer at all.
  server = createServer(({ url = '' }, response) => bodies[url]?.(response));
  // Port 0 lets the system pick a free one, which is known only once the server listens.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const { port } = server.address() as AddressInfo;
  phone = new SimulatedPhone({ outsideUrl: `http://127.0.0.1:${port}/outside` });
  http = new Container({ overrides: phone.overrides() }).read(httpProvider);
});

afterEach(() => {
  // close alone would leave the silent and stalled connections open and wait for them.
  server.closeAllConnections();
  server.close();
});

test('an outside host is played by the stand-in', async () => {
  const { status, bytes } = await getWhole(http, { url: 'https://images.example/a.png' }, limits);
  expect([status, new TextDecoder().decode(bytes)]).toEqual([200, 'picture']);
});

// The last column is the final call that the phone saw. A silent host never sends headers, so open
// gives no id and there is nothing to close; in the other cases the transfer is open and has to be
// closed.
test.each([
  ['stays-silent', 'TimeoutError', 'open'],
  ['stalls', 'TimeoutError', 'close'],
  ['breaks', 'ConnectionError', 'close'],
  ['runs-over', 'ConnectionError', 'close'],
])('a transfer that %s ends with a %s and leaves nothing open', async (path, name, lastCall) => {
  // Only the two cases that must time out get 100 ms. The others keep 2000, so that a slow machine
  // doesn't turn their error into a TimeoutError.
  const shortLimits = {
    ...limits,
    stepMs: path === 'stays-silent' || path === 'stalls' ? 100 : 2000,
  };
  const answer = getWhole(http, { url: `https://images.example/${path}` }, shortLimits);
  await expect(answer).rejects.toMatchObject({ name });
  expect(phone.calls.at(-1)).toMatchObject({ method: lastCall });
});

test('without a network nothing is reached', async () => {
  phone.change({ network: ['none'] });
  const request = http.get({ url: 'https://images.example/a.png' });
  await expect(request).rejects.toBeInstanceOf(ConnectionError);
});
