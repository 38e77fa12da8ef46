import type { Connection, OpenChannel } from './connection';
import type { TopicListener, Topics, TopicState, TopicWatch } from './topics';

interface SharedTopic {
  readonly listeners: Set<TopicListener>;
  readonly channel: OpenChannel;
  state: TopicState;
}

/** One channel for all who watch a topic. It ends with the last of them. */
export class SharedTopics implements Topics {
  readonly #connection: Connection;
  readonly #topics = new Map<string, SharedTopic>();

  constructor(connection: Connection) {
    this.#connection = connection;
  }

  watch(name: string, listener: TopicListener): TopicWatch {
    const known = this.#topics.get(name);
    const topic = known ?? this.#open(name);
    const watcher = bindListener(listener);
    topic.listeners.add(watcher);
    // Who comes later hears where the topic stands, but not before holding the watch.
    if (known !== undefined && known.state !== 'joining')
      queueMicrotask(() => {
        if (topic.listeners.has(watcher)) watcher.onState?.(topic.state);
      });
    return {
      send: (event, payload) => topic.channel.send(event, payload),
      stop: () => {
        if (!topic.listeners.delete(watcher) || topic.listeners.size > 0) return;
        this.#topics.delete(name);
        topic.channel.close();
      },
    };
  }

  #open(name: string): SharedTopic {
    const listeners = new Set<TopicListener>();
    const tell = (state: TopicState): void => {
      // Failed tries repeat for as long as they fail; only 'joined' is news each time.
      if (topic.state === state && state !== 'joined') return;
      topic.state = state;
      for (const listener of listeners) listener.onState?.(state);
    };
    const channel = this.#connection.open({
      name,
      isPrivate: true,
      bind: (open) =>
        void open.on('broadcast', { event: '*' }, ({ event, payload }) => {
          for (const listener of listeners) listener.onMessage?.(event, payload ?? {});
        }),
      onState: tell,
    });
    const topic: SharedTopic = { listeners, channel, state: 'joining' };
    this.#topics.set(name, topic);
    return topic;
  }
}

/** An object of its own for each watch, as the same listener may watch twice. */
function bindListener(listener: TopicListener): TopicListener {
  return {
    onMessage: (event, payload) => listener.onMessage?.(event, payload),
    onState: (state) => listener.onState?.(state),
  };
}
