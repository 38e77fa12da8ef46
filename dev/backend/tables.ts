/*
 * Answers reads and writes of tables in the manner of PostgREST. The path and a schema header lead
 * to a table, whose own rules say which rows the caller may read, insert, update or remove; a
 * missing rule means no. A write runs in one store transaction, so a refused row undoes the ones
 * before it. Rows that are sent back, whether read or written, go through answerPage.
 */
import type { Call, Table } from './area.ts';
import { readJson, Refusal, type BackendAnswer, type BackendRequest } from './http.ts';
import { arrange, parseFilters, selectColumns } from './query.ts';
import type { Row } from './store.ts';

/** Schemas that can be asked for; the others are the server's own. */
const OPEN_SCHEMAS = ['public', 'chats'];

/** Tables, under /rest/v1/. */
export class Tables {
  readonly #tables: ReadonlyMap<string, Table>;

  constructor(tables: readonly Table[]) {
    this.#tables = new Map(tables.map((table) => [table.name, table]));
  }

  find(name: string): Table {
    const table = this.#tables.get(name);
    if (table !== undefined) return table;
    throw new Refusal(404, 'PGRST205', `Could not find the table '${name}' in the schema cache`);
  }

  answer(request: BackendRequest, call: Call): BackendAnswer {
    const table = this.find(qualifyName(request));
    const matches = parseFilters(request.query, table.blank(''));
    // A function, so that writes read the rows inside their transaction. Rows the caller may not
    // read count as not there: PATCH and DELETE pass over them without an error.
    const readMatching = (): Row[] =>
      call.store.rows(table).filter((row) => mayRead(table, row, call) && matches(row));
    switch (request.method) {
      case 'GET':
      case 'HEAD':
        return answerPage(request, readMatching());
      case 'POST':
        return answerWrite(request, call, () =>
          [readJson(request) as Row | Row[]]
            .flat()
            .map((sent) => insert(request, call, table, sent)),
        );
      case 'PATCH':
        return answerWrite(request, call, () => {
          // Checked ahead of the rows, so that the caller is refused even when none would match.
          if (table.update === undefined) throw refuseRight(table, call);
          const sent = readJson(request) as Row;
          // The list is complete before the first update, so a change can't alter which rows
          // match.
          return readMatching().map((row) => update(call, table, row, sent));
        });
      case 'DELETE':
        return answerWrite(request, call, () => {
          if (table.mayRemove === undefined) throw refuseRight(table, call);
          // Rows that the rule keeps from being removed cause no error; they are just missing from
          // the answer.
          const rows = readMatching().filter((row) => table.mayRemove?.(row, call));
          for (const row of rows) call.store.remove(table, row);
          return rows;
        });
      default:
        throw new Refusal(405, 'PGRST117', `Unsupported HTTP method: ${request.method}`);
    }
  }
}

function answerWrite(
  request: BackendRequest,
  { store }: Call,
  write: () => readonly Row[],
): BackendAnswer {
  const isInsert = request.method === 'POST';
  const rows = store.transaction(write);
  if (!prefers(request, 'return=representation')) return { status: isInsert ? 201 : 204 };
  // The spread comes last, so a 406 from answerRows replaces this status.
  return { status: isInsert ? 201 : 200, ...answerPage(request, rows) };
}

function answerPage(request: BackendRequest, rows: readonly Row[]): BackendAnswer {
  const { query } = request;
  const columns = query.get('select') ?? '*';
  const page = arrange(rows, query).map((row) => selectColumns(row, columns));
  const first = Number(query.get('offset') ?? 0);
  // Ten rows from offset 20 give '20-29'. An empty page has no first or last row and gives '*'.
  const range = page.length === 0 ? '*' : `${first}-${first + page.length - 1}`;
  const total = prefers(request, 'count=') ? rows.length : '*';
  return { headers: { 'content-range': `${range}/${total}` }, ...answerRows(request, page) };
}

/** A list, or the row itself when the client insists on exactly one. */
export function answerRows(request: BackendRequest, rows: readonly Row[]): BackendAnswer {
  const wantsOne = request.headers.accept?.includes('vnd.pgrst.object') ?? false;
  if (!wantsOne) return { body: rows };
  if (rows.length === 1) return { body: rows[0] };
  const message = 'Cannot coerce the result to a single JSON object';
  const details = `The result contains ${rows.length} rows`;
  return { status: 406, body: { code: 'PGRST116', message, details, hint: null } };
}

/** The name with its schema in front, as in 'chats.rooms'; 'public' goes without saying. */
export function qualifyName({ method, headers, path }: BackendRequest): string {
  // The client names the schema in one header for reading and in another for writing.
  const isRead = method === 'GET' || method === 'HEAD';
  const schema = String(headers[isRead ? 'accept-profile' : 'content-profile'] ?? 'public');
  if (!OPEN_SCHEMAS.includes(schema))
    throw new Refusal(406, 'PGRST106', `Invalid schema: ${schema}`);
  return joinName(schema, path);
}

/**
 * 'public' and 'profiles' give 'profiles'; 'chats' and 'rooms' give 'chats.rooms'. Whether the
 * schema is open isn't checked here, so the 'rows' switch reaches the others too.
 */
export function joinName(schema: string, name: string): string {
  return schema === 'public' ? name : `${schema}.${name}`;
}

export function mayRead(table: Table, row: Row, call: Call): boolean {
  // Without a rule nobody sees a row, yet the read succeeds with an empty list.
  return table.mayRead?.(row, call) ?? false;
}

function insert(request: BackendRequest, call: Call, table: Table, sent: Row): Row {
  if (table.insert === undefined) throw refuseRight(table, call);
  const values = table.insert(sent, call);
  if (prefers(request, 'resolution=')) {
    // With on_conflict=room_id,user_id a row with the same two values counts as existing; without
    // it the table's key decides.
    const keys = request.query.get('on_conflict')?.split(',') ?? table.key;
    const wanted = Object.fromEntries(keys.map((key) => [key, values[key]]));
    const existing = call.store.find(table, wanted);
    // The existing row is either returned as it is or updated from what was sent, which needs the
    // table's update rule besides the one for inserting.
    if (existing !== undefined)
      return prefers(request, 'resolution=ignore-duplicates')
        ? existing
        : update(call, table, existing, sent);
  }
  return call.store.insert(table, values);
}

function update(call: Call, table: Table, row: Row, sent: Row): Row {
  if (table.update === undefined) throw refuseRight(table, call);
  return call.store.update(table, row, table.update(row, sent, call));
}

/**
 * A caller without a userId gets 401, one who is signed in 403.
 */
function refuseRight(table: Table, call: Call): Refusal {
  const status = call.userId === undefined ? 401 : 403;
  return new Refusal(status, '42501', `permission denied for table ${table.name}`);
}

function prefers(request: BackendRequest, preference: string): boolean {
  // Looks for the text anywhere in the header, so 'return=representation,count=exact' fulfils both
  // wishes.
  return String(request.headers['prefer'] ?? '').includes(preference);
}
