import { Emitter } from '../../core/stream';
import type { Connection, OpenChannel } from './connection';
import type { TopicListener, Topics, TopicState, TopicWatch } from './topics';

interface SharedTopic {
  /** What each listener is to be told, as a call of it. */
  readonly news: Emitter<(listener: TopicListener) => void>;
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
    let isWatching = true;
    const stopListening = topic.news.listen((tell) => tell(listener));
    // Who comes later hears where the topic stands, but not before holding the watch.
    if (known !== undefined && known.state !== 'joining')
      queueMicrotask(() => {
        if (isWatching) listener.onState?.(topic.state);
      });
    return {
      send: (event, payload) => topic.channel.send(event, payload),
      stop: () => {
        if (!isWatching) return;
        isWatching = false;
        stopListening();
        if (topic.news.hasListeners) return;
        this.#topics.delete(name);
        topic.channel.close();
      },
    };
  }

  #open(name: string): SharedTopic {
    const news: SharedTopic['news'] = new Emitter();
    const channel = this.#connection.open({
      name,
      isPrivate: true,
      bind: (open) =>
        void open.on('broadcast', { event: '*' }, ({ event, payload }) =>
          news.emit((listener) => listener.onMessage?.(event, payload ?? {})),
        ),
      onState: (state) => {
        // Failed tries repeat for as long as they fail; only 'joined' is news each time.
        if (topic.state === state && state !== 'joined') return;
        topic.state = state;
        news.emit((listener) => listener.onState?.(state));
      },
    });
    const topic: SharedTopic = { news, channel, state: 'joining' };
    this.#topics.set(name, topic);
    return topic;
  }
}
