import type { Container } from '../state/container';
import { Notifier, notifierProvider, type NotifierProvider } from '../state/notifier';

/** One value that one side of the app sets and another takes. */
export class RequestNotifier<Value> extends Notifier<Value | undefined> {
  protected build(): Value | undefined {
    return undefined;
  }

  set(value: Value | undefined): void {
    this.state = value;
  }
}

export type RequestProvider<Value> = NotifierProvider<RequestNotifier<Value>>;

export function requestProvider<Value>(name: string): RequestProvider<Value> {
  return notifierProvider(name, () => new RequestNotifier<Value>(), { keepAlive: true });
}

/** Gives the waiting value, which is then gone: no two screens act on one request. */
export function takePendingRequest<Value>(
  container: Container,
  request: RequestProvider<Value>,
): Value | undefined {
  const value = container.read(request);
  if (value !== undefined) container.read(request.notifier).set(undefined);
  return value;
}

export function clearPendingRequest<Value>(
  container: Container,
  request: RequestProvider<Value>,
): void {
  container.read(request.notifier).set(undefined);
}
