import { networkProvider, type Network, type NetworkKind } from '../../platform/network';
import { appLog, errorTypeName } from '../app-log';
import { source, type SourceRef } from '../state/provider';

export type NetworkStatus = 'online' | 'offline';

/** Undefined until the phone has answered. It is only asked while somebody watches. */
export const networkStatusProvider = source<NetworkStatus | undefined>('networkStatus', (ref) => {
  void follow(ref.watch(networkProvider), ref);
  return undefined;
});

/** No kind at all may also mean that the phone doesn't know: only a plain "none" is offline. */
export function networkStatusFrom(kinds: readonly NetworkKind[]): NetworkStatus {
  return kinds.length > 0 && kinds.every((kind) => kind === 'none') ? 'offline' : 'online';
}

async function follow(network: Network, ref: SourceRef<NetworkStatus | undefined>): Promise<void> {
  let hasChanged = false;
  const show = (kinds: readonly NetworkKind[]): void => {
    hasChanged = true;
    ref.set(networkStatusFrom(kinds));
  };
  try {
    // Before the question, since nobody would tell of a change between its answer and the first listening.
    const stop = network.changes.listen(show, (error) =>
      appLog(`[red] aviso de cambios fallido (${errorTypeName(error)})`),
    );
    ref.onDispose(stop);
  } catch (error) {
    appLog(`[red] sin avisos de cambios (${errorTypeName(error)})`);
  }
  const kinds = await network.query().catch((error: unknown): readonly NetworkKind[] => {
    appLog(`[red] consulta inicial fallida (${errorTypeName(error)})`);
    return ['other'];
  });
  if (!hasChanged) show(kinds);
}
