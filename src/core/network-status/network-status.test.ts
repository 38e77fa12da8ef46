/*
 * Checks how the phone's answers and change notices become one status. The tests put a fake
 * network into a container, where they decide when the first question is answered and when a
 * change is told, and compare the list of statuses that a listener heard.
 */
import { expect, test, vi } from 'vitest';
import { networkProvider, type Network, type NetworkKind } from '../../platform/network';
import { replaceLogSink } from '../app-log';
import { Container } from '../state/container';
import { override } from '../state/provider';
import { Emitter } from '../stream';
import { networkStatusFrom, networkStatusProvider } from './network-status';

function follow(query: Network['query']) {
  const changes = new Emitter<readonly NetworkKind[]>();
  const container = new Container({
    overrides: [override(networkProvider, () => ({ query, changes }))],
  });
  const heard: unknown[] = [];
  const stop = container.listen(networkStatusProvider, (status) => heard.push(status));
  return { changes, heard, stop };
}

const settle = () => new Promise((resolve) => setTimeout(resolve));

test.each<[readonly NetworkKind[], string]>([
  [['none'], 'offline'],
  [['none', 'wifi'], 'online'],
  [[], 'online'],
])('%j is %s', (kinds, status) => {
  expect(networkStatusFrom(kinds)).toBe(status);
});

test('a change counts, also while the phone still thinks about the first question', async () => {
  let answer = (_kinds: readonly NetworkKind[]): void => {};
  const { changes, heard } = follow(() => new Promise((resolve) => (answer = resolve)));
  // This change arrives before the answer and sets hasChanged, so the later 'wifi' is dropped and
  // 'offline' stays the only status heard.
  changes.emit(['none']);
  answer(['wifi']);
  await settle();
  expect(heard).toEqual(['offline']);
});

test('a phone that gives no answer counts as online, and nobody hears of it once nobody watches', async () => {
  const log = vi.fn();
  replaceLogSink(log);
  // The failed question is read as the kind 'other', which is not 'none' and so gives 'online'.
  const refuse = () => Promise.reject(new TypeError('Broken'));
  const { changes, heard, stop } = follow(refuse);
  await settle();
  stop();
  await settle();
  // Sent after stop() has ended the listening, so no 'offline' may join the list.
  changes.emit(['none']);
  expect(heard).toEqual(['online']);
  expect(changes.hasListeners).toBe(false);
  expect(log).toHaveBeenCalledWith('[red] consulta inicial fallida (TypeError)');
});
