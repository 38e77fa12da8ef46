/*
 * Speaks the Supabase client's realtime protocol over WebSockets. A join turns a socket into a
 * member of one topic, and the set of members is the state that everything else works on: store
 * changes and broadcasts look there for whom to tell. A member keeps its token and not its rights,
 * which are worked out anew for each row change and each broadcast a client sends. Frames come in
 * as JSON lists or, for broadcasts, as bytes, and go out as JSON lists.
 */
import type { Server } from 'node:http';
import { WebSocketServer, type WebSocket } from 'ws';
import { NOBODY, type BackendArea, type Call, type Context, type TopicRule } from './area.ts';
import { parseCondition } from './query.ts';
import type { Change, Row } from './store.ts';
import { joinName, mayRead, type Tables } from './tables.ts';
import type { Tokens } from './tokens.ts';

/** What goes over the socket, as a list in this order. */
type Frame = [
  joinRef: string | null,
  ref: string | null,
  topic: string,
  event: string,
  payload: Row,
];

interface JoinConfig {
  /**
   * A client asks without ids; the server gives them out when it joins.
   */
  readonly postgres_changes?: readonly Omit<ChangeSubscription, 'id'>[];
  readonly broadcast?: { readonly self?: boolean; readonly ack?: boolean };
  readonly private?: boolean;
}

interface ChangeSubscription {
  readonly id: number;
  readonly event: string;
  readonly schema: string;
  readonly table: string;
  readonly filter?: string;
}

/** A socket's place in one topic. */
interface Member {
  readonly socket: WebSocket;
  readonly topic: string;
  readonly config: JoinConfig;
  readonly subscriptions: readonly ChangeSubscription[];
  /** Rights follow the newest one. */
  token: string | undefined;
}

export interface RealtimeParts {
  readonly context: Context;
  readonly tables: Tables;
  readonly tokens: Tokens;
  readonly areas: readonly BackendArea[];
}

/**
 * Members keep the topic with this prefix, as it stands in the frames. Rules, refusedTopics and
 * openTopics work with the bare name.
 */
const PREFIX = 'realtime:';

/** Table changes and broadcasts over a socket, under /realtime/v1/. */
export class Realtime {
  readonly #members = new Set<Member>();
  /**
   * Opens no port of its own; listen hands it the upgrades of the HTTP server.
   */
  readonly #sockets = new WebSocketServer({ noServer: true });
  readonly #rules: readonly TopicRule[];
  readonly #tables: Tables;
  readonly #tokens: Tokens;
  readonly #context: Context;
  /**
   * Counts on across all sockets and through a reset, so that no two subscriptions share an id.
   */
  #lastSubscriptionId = 0;
  /** Set by tests: nothing comes in or goes out; these topics are refused, or open to everybody signed in. */
  isSilent = false;
  isRefusing = false;
  readonly refusedTopics = new Set<string>();
  readonly openTopics = new Set<string>();

  constructor({ context, tables, tokens, areas }: RealtimeParts) {
    this.#context = context;
    this.#tables = tables;
    this.#tokens = tokens;
    this.#rules = areas.flatMap((area) => area.topics ?? []);
    this.#sockets.on('connection', (socket) => this.#accept(socket));
    context.store.watch((change) => this.#tellOfChange(change));
  }

  listen(server: Server): void {
    // With noServer, handleUpgrade leaves it to the caller to emit 'connection'. Without that,
    // #accept would not run and the socket would stay deaf.
    server.on('upgrade', (request, socket, head) => {
      if (request.url?.startsWith('/realtime/v1/websocket') !== true) socket.destroy();
      else
        this.#sockets.handleUpgrade(request, socket, head, (opened) =>
          this.#sockets.emit('connection', opened, request),
        );
    });
  }

  /** Ends all trouble that a test has made. */
  behave(): void {
    // openTopics stays as it is, for an open topic is a right and not trouble; reset clears it as
    // well.
    this.isSilent = false;
    this.isRefusing = false;
    this.refusedTopics.clear();
  }

  /** As at the start; whoever was connected has to join and read again. */
  reset(): void {
    this.behave();
    this.openTopics.clear();
    this.drop();
  }

  /** Breaks the connections, or only those that have joined the topic. */
  drop(topic?: string): void {
    const members = topic === undefined ? undefined : this.#membersOf(PREFIX + topic);
    const sockets = members?.map((member) => member.socket) ?? this.#sockets.clients;
    // The members are not removed here but by the 'close' handler in #accept. A socket can be in
    // several topics, and it loses them all even if just one was named.
    for (const socket of sockets) socket.terminate();
  }

  /** Sends to everybody on the topic. */
  broadcast(topic: string, event: string, payload: unknown, sender?: Member): void {
    const message = { type: 'broadcast', event, payload };
    // Without a sender the first condition holds for everybody. A sender hears itself only if it
    // joined with 'self'.
    for (const member of this.#membersOf(PREFIX + topic))
      if (member !== sender || sender.config.broadcast?.self === true)
        this.#send(member.socket, [null, null, member.topic, 'broadcast', message]);
  }

  #accept(socket: WebSocket): void {
    socket.on('message', (data: Buffer, isBinary) => {
      if (this.isSilent) return;
      const frame = isBinary ? decodeBroadcast(data) : (JSON.parse(String(data)) as Frame);
      this.#receive(socket, frame);
    });
    socket.on('close', () => {
      for (const member of this.#members)
        if (member.socket === socket) this.#members.delete(member);
    });
  }

  #receive(socket: WebSocket, [joinRef, ref, topic, event, payload]: Frame): void {
    // The references of the request go back with the reply, by which the client knows what was
    // answered.
    const reply = (status: 'ok' | 'error', response: Row = {}): void =>
      this.#send(socket, [joinRef, ref, topic, 'phx_reply', { status, response }]);
    const member = this.#membersOf(topic).find((other) => other.socket === socket);
    switch (event) {
      case 'heartbeat':
        reply('ok');
        break;
      case 'phx_join': {
        // A second join replaces the first, so a socket has at most one member per topic. If the
        // new join is refused, the old membership is gone too.
        if (member !== undefined) this.#members.delete(member);
        const joined = this.#join(socket, topic, payload);
        if (typeof joined === 'string') reply('error', { reason: joined });
        else reply('ok', { postgres_changes: joined.subscriptions });
        break;
      }
      case 'phx_leave':
        if (member !== undefined) this.#members.delete(member);
        reply('ok');
        break;
      case 'access_token':
        // Changed in place and without a reply; the next #createCall reads it.
        if (member !== undefined) member.token = String(payload['access_token']);
        break;
      case 'broadcast':
        if (member !== undefined && this.#mayUse(member, 'maySend'))
          this.broadcast(
            topic.slice(PREFIX.length),
            String(payload['event']),
            payload['payload'],
            member,
          );
        if (member?.config.broadcast?.ack === true) reply('ok');
        break;
      default:
        reply('error', { reason: 'unmatched topic' });
    }
  }

  /** The new member, or the reason for the refusal. */
  #join(socket: WebSocket, topic: string, payload: Row): Member | string {
    const config = (payload['config'] ?? {}) as JoinConfig;
    const token = payload['access_token'] as string | undefined;
    const name = topic.slice(PREFIX.length);
    const wishes = config.postgres_changes ?? [];
    // The id comes after the spread, so that one sent by the client can't take its place.
    const subscriptions = wishes.map((wish) => ({ ...wish, id: ++this.#lastSubscriptionId }));
    const member: Member = { socket, topic, config, subscriptions, token };
    try {
      // Called just for the error it throws about an unknown table. The member isn't in the set
      // yet, so nothing has to be undone.
      for (const { schema, table } of wishes) this.#tables.find(joinName(schema, table));
    } catch (error) {
      return `Unable to subscribe to changes with given parameters: ${(error as Error).message}`;
    }
    const isRefused = this.isRefusing || this.refusedTopics.has(name);
    if (isRefused || (config.private === true && !this.#mayUse(member, 'mayJoin')))
      return `Unauthorized: You do not have permissions to read from this Channel topic: ${name}`;
    this.#members.add(member);
    return member;
  }

  /** Only private topics have rules; on the others nobody but the server sends. */
  #mayUse(member: Member, right: 'mayJoin' | 'maySend'): boolean {
    const name = member.topic.slice(PREFIX.length);
    const call = this.#createCall(member);
    // Comes before the check for private topics and before the rules, so an open topic needs
    // nothing but a signed-in user.
    if (this.openTopics.has(name)) return call.userId !== undefined;
    if (member.config.private !== true) return false;
    return this.#rules.some((rule) => {
      const match = rule.pattern.exec(name);
      // The match goes along so that a rule can use parts of the topic's name. A rule without this
      // right grants nothing.
      return match !== null && (rule[right]?.(match, call) ?? false);
    });
  }

  #createCall({ token }: Member): Call {
    try {
      return { ...this.#context, ...this.#tokens.readCaller(token, undefined) };
    } catch {
      return { ...this.#context, ...NOBODY }; // The token has expired, or it is the public key.
    }
  }

  #membersOf(topic: string): Member[] {
    // A copy, so members can join or leave while a caller goes through the list.
    return [...this.#members].filter((member) => member.topic === topic);
  }

  #tellOfChange(change: Change): void {
    for (const member of this.#members) {
      // Several subscriptions of a member may fit one change. They share a single message with all
      // their ids, and the first can stand for the rest because all of them name the same table.
      const matching = member.subscriptions.filter((subscription) => isAbout(subscription, change));
      const [first] = matching;
      if (first === undefined) continue;
      // Of a deleted row only the key is told, so everybody may hear of it.
      if (change.row !== undefined && !mayRead(change.table, change.row, this.#createCall(member)))
        continue;
      // For a deletion 'record' is undefined, and JSON.stringify then leaves it out of the
      // message.
      const data = {
        schema: first.schema,
        table: first.table,
        type: change.type,
        commit_timestamp: this.#context.clock.timestamp(),
        columns: describeColumns(change.table.blank('')),
        errors: null,
        record: change.row,
        old_record: change.old && pickKey(change.old, change.table.key),
      };
      const ids = matching.map((subscription) => subscription.id);
      this.#send(member.socket, [null, null, member.topic, 'postgres_changes', { ids, data }]);
    }
  }

  #send(socket: WebSocket, frame: Frame): void {
    if (!this.isSilent) socket.send(JSON.stringify(frame));
  }
}

function isAbout({ event, schema, table, filter }: ChangeSubscription, change: Change): boolean {
  if (joinName(schema, table) !== change.table.name) return false;
  if (event !== '*' && event !== change.type) return false;
  // Filters look at the new row. A deletion has none, so it passes whatever the filter says.
  if (filter === undefined || change.row === undefined) return true;
  // Cut at the first '=': 'id=eq.gordopro' gives the column 'id' and the condition 'eq.gordopro',
  // and a later '=' stays in the value.
  const equals = filter.indexOf('=');
  return parseCondition(filter.slice(0, equals), filter.slice(equals + 1))(change.row);
}

function pickKey(row: Row, key: readonly string[]): Row {
  return Object.fromEntries(key.map((name) => [name, row[name]]));
}

function describeColumns(row: Row): { readonly name: string; readonly type: string }[] {
  const types: Readonly<Record<string, string>> = {
    string: 'text',
    number: 'float8',
    boolean: 'bool',
  };
  return Object.entries(row).map(([name, value]) => {
    // Null is asked for first, as its typeof is 'object' and it would end up as 'jsonb' like lists
    // and objects.
    const type = value === null ? 'text' : (types[typeof value] ?? 'jsonb');
    return { name, type };
  });
}

/**
 * The client sends broadcasts as bytes: 3, the lengths of five texts, 1 for a JSON payload, then the texts (join
 * reference, reference, topic, event, metadata) and the payload.
 */
function decodeBroadcast(bytes: Buffer): Frame {
  const texts: string[] = [];
  // The texts begin after the kind (byte 0), the five lengths (1 to 5) and the payload's format
  // (6). With lengths 1, 1, 14, 6 and 0, as for 'realtime:squad' and 'typing', the payload starts
  // at 7 + 22 = 29.
  let position = 7;
  for (const length of bytes.subarray(1, 6)) {
    // Lengths count bytes and not letters, so the cut is made in the buffer and not in a decoded
    // string.
    texts.push(bytes.toString('utf8', position, position + length));
    position += length;
  }
  // The metadata is the fifth text; the loop steps over it to reach the payload, and it is not
  // passed on.
  const [joinRef = '', ref = '', topic = '', event = ''] = texts;
  const payload: unknown = JSON.parse(bytes.toString('utf8', position));
  return [joinRef, ref, topic, 'broadcast', { event, payload }];
}
