import { backendProvider } from '../../../backend/backend';
import { appLog } from '../../../core/app-log';
import {
  pendingNewsTabRequestProvider,
  pendingPushOpenProvider,
} from '../../../core/requests/shell-requests';
import { provider, type Ref } from '../../../core/state/provider';
import { effectiveLanguageTagProvider } from '../../../l10n/language';
import { readAppInfo } from '../../../platform/app-info';
import { channelsProvider } from '../../../platform/channels';
import {
  pushMessagesProvider,
  type PushData,
  type PushPermission,
} from '../../../platform/push-messages';
import { parsePushChannel, parsePushTarget } from './push-target';

/**
 * Registers this phone for push messages in the user's language, and turns a tapped one into a request that the home
 * shell carries out. The token stays in memory.
 */
export class PushService {
  readonly #ref: Ref;
  #starting: Promise<void> | undefined;
  #token: string | undefined;
  #isRegistered = false;
  #registering: Promise<void> | undefined;
  #hasTokenListener = false;
  #hasOpenedListener = false;
  #hasInitialMessage = false;

  constructor(ref: Ref) {
    this.#ref = ref;
    ref.listen(effectiveLanguageTagProvider, () => {
      if (this.#token !== undefined && this.#isRegistered) void this.#register(this.#token);
    });
  }

  /** Never fails. After an error the next call starts the service again. */
  async startAndRegister(): Promise<void> {
    try {
      await this.#start();
      if (this.#token !== undefined) await this.#register(this.#token);
    } catch (error) {
      appLog(`push: no se pudo registrar (${String(error)})`);
      this.#starting = undefined;
    }
  }

  /** Whether the user allows push messages. */
  async requestPermission(): Promise<boolean> {
    const messages = this.#ref.read(pushMessagesProvider);
    try {
      const isFirstStart = this.#starting === undefined;
      await this.#start();
      // The start has just asked, and a second question would be one too many.
      const permission = isFirstStart
        ? await messages.readPermission()
        : await messages.requestPermission();
      if (!isGranted(permission)) return false;
      if (this.#token === undefined) await this.#fetchToken();
      if (this.#token !== undefined && !this.#isRegistered) await this.#register(this.#token);
      return true;
    } catch (error) {
      appLog(`push: no se pudo pedir el permiso (${String(error)})`);
      this.#starting = undefined;
      return false;
    }
  }

  /** At sign-out. The token stays, for the next account on this phone. */
  async unregister(): Promise<void> {
    await this.#registering; // Should it arrive last, the phone would go on getting messages.
    this.#isRegistered = false;
    if (this.#token === undefined) return;
    try {
      const parameters = { p_token: this.#token };
      await this.#ref.read(backendProvider).call('unregister_push_device', parameters);
    } catch (error) {
      appLog(`push: no se pudo dar de baja (${String(error)})`);
    }
  }

  #start(): Promise<void> {
    this.#starting ??= this.#run();
    return this.#starting;
  }

  async #run(): Promise<void> {
    const messages = this.#ref.read(pushMessagesProvider);
    await messages.initialize();
    const permission = await messages.requestPermission();
    // A start that failed later than here is run again whole, but a tap must count once.
    if (!this.#hasOpenedListener) {
      this.#hasOpenedListener = true;
      this.#ref.onDispose(messages.opened.listen((data) => this.#open(data)));
    }
    if (!this.#hasInitialMessage) {
      const initial = await messages.initialMessage();
      this.#hasInitialMessage = true;
      if (initial !== undefined) this.#open(initial);
    }
    if (isGranted(permission)) await this.#fetchToken();
  }

  async #fetchToken(): Promise<void> {
    const messages = this.#ref.read(pushMessagesProvider);
    this.#token = await messages.token();
    if (this.#hasTokenListener) return;
    this.#hasTokenListener = true;
    const stop = messages.refreshedTokens.listen((token) => {
      this.#token = token;
      void this.#register(token);
    });
    this.#ref.onDispose(stop);
  }

  #register(token: string): Promise<void> {
    this.#registering = this.#sendRegistration(token);
    return this.#registering;
  }

  async #sendRegistration(token: string): Promise<void> {
    try {
      const { versionCode } = await readAppInfo(this.#ref.read(channelsProvider));
      await this.#ref.read(backendProvider).call('register_push_device', {
        p_token: token,
        p_language: this.#ref.read(effectiveLanguageTagProvider),
        ...(/^\d+$/.test(versionCode) && { p_build: Number(versionCode) }),
      });
      this.#isRegistered = true;
    } catch (error) {
      appLog(`push: registro rechazado (${String(error)})`);
    }
  }

  #open(data: PushData): void {
    const target = parsePushTarget(data);
    if (target !== undefined) {
      this.#ref.read(pendingPushOpenProvider.notifier).set(target);
      return;
    }
    const channel = parsePushChannel(data);
    if (channel !== undefined) this.#ref.read(pendingNewsTabRequestProvider.notifier).set(channel);
  }
}

export const pushServiceProvider = provider('pushService', (ref) => new PushService(ref), {
  keepAlive: true,
});

function isGranted(permission: PushPermission): boolean {
  return permission === 'authorized' || permission === 'provisional';
}
