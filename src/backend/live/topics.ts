import type { Row } from '../backend';

export type TopicState = 'joining' | 'joined' | 'refused' | 'disconnected';

export interface TopicListener {
  onMessage?(event: string, payload: Row): void;
  /** 'joined' comes again after each gap, in which messages were missed. */
  onState?(state: TopicState): void;
}

export interface TopicWatch {
  send(event: string, payload: Row): void;
  stop(): void;
}

/** Messages by named topics. All who watch one topic share its channel, which ends with the last of them. */
export interface Topics {
  watch(name: string, listener: TopicListener): TopicWatch;
}
