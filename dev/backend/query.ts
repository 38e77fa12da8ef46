/** The part of PostgREST's query language that the client produces. */
import { parseMicros } from './clock.ts';
import { Refusal } from './http.ts';
import type { Row } from './store.ts';

type RowTest = (row: Row) => boolean;

const CONTROL_PARAMETERS = ['select', 'order', 'limit', 'offset', 'on_conflict', 'columns'];

/**
 * All filters of a query as one test: 'id=eq.2', 'or=(id.eq.1,name.is.null)'. A sample row tells which columns there
 * are, so that a misspelt one is found even in an empty table.
 */
export function parseFilters(query: URLSearchParams, sample: Row): RowTest {
  const filters = [...query].filter(([name]) => !CONTROL_PARAMETERS.includes(name));
  for (const [name] of filters) if (!/^(not\.)?(or|and)$/.test(name)) readColumn(sample, name);
  const tests = filters.map(([name, condition]) =>
    /^(not\.)?(or|and)$/.test(name)
      ? parseGroupMember(name + condition)
      : parseCondition(name, condition),
  );
  return (row) => tests.every((test) => test(row));
}

/** A condition on one column, such as 'eq.2' or 'not.in.(a,b)'. 'metadata->>slug' reaches into JSON. */
export function parseCondition(column: string, condition: string): RowTest {
  const isNegated = condition.startsWith('not.');
  const [operator, operand] = splitAtDot(isNegated ? condition.slice(4) : condition);
  const matches = parseOperator(operator, operand);
  return (row) => {
    const value = readColumn(row, column);
    // As in SQL: a comparison with null is neither true nor false, so its opposite doesn't match either.
    if (value === null && operator !== 'is') return false;
    return matches(value) !== isNegated;
  };
}

/** A member of or=(…) and and=(…): 'id.eq.1', or another group such as 'not.and(…)'. */
function parseGroupMember(member: string): RowTest {
  const [, not, kind, list] = /^(not\.)?(or|and)\((.*)\)$/s.exec(member) ?? [];
  if (list === undefined) return parseCondition(...splitAtDot(member));
  const tests = splitList(list).map(parseGroupMember);
  const isNegated = not !== undefined;
  return (row) => {
    const matches =
      kind === 'or' ? tests.some((test) => test(row)) : tests.every((test) => test(row));
    return matches !== isNegated;
  };
}

function parseOperator(operator: string, operand: string): (value: unknown) => boolean {
  const wanted = unquote(operand);
  switch (operator) {
    case 'eq':
      return (value) => compare(value, wanted) === 0;
    case 'neq':
      return (value) => compare(value, wanted) !== 0;
    case 'gt':
      return (value) => compare(value, wanted) > 0;
    case 'gte':
      return (value) => compare(value, wanted) >= 0;
    case 'lt':
      return (value) => compare(value, wanted) < 0;
    case 'lte':
      return (value) => compare(value, wanted) <= 0;
    case 'is':
      return (value) => String(value) === operand;
    case 'like':
    case 'ilike': {
      const pattern = parsePattern(wanted, operator === 'ilike');
      return (value) => pattern.test(toText(value));
    }
    case 'in': {
      const choices = parseValues(operand);
      return (value) => choices.includes(toText(value));
    }
    case 'cs':
    case 'ov': {
      const items = parseValues(operand);
      return (value) => {
        const present = Array.isArray(value) ? value.map(toText) : [];
        const isPresent = (item: string): boolean => present.includes(item);
        return operator === 'cs' ? items.every(isPresent) : items.some(isPresent);
      };
    }
    default:
      throw new Refusal(400, 'PGRST100', `Failed to parse filter (${operator}.${operand})`);
  }
}

/** Sorts and cuts as 'order', 'offset' and 'limit' say. */
export function arrange(rows: readonly Row[], query: URLSearchParams): Row[] {
  const orders = splitList(query.get('order') ?? '').map(parseOrder);
  const sorted = rows.toSorted((a, b) => {
    for (const order of orders) {
      const difference = order(a, b);
      if (difference !== 0) return difference;
    }
    return 0;
  });
  const offset = Number(query.get('offset') ?? 0);
  const limit = Number(query.get('limit') ?? Infinity);
  return sorted.slice(offset, offset + limit);
}

/** 'created_at.desc.nullslast'. Nulls count as the largest values unless it says otherwise. */
function parseOrder(order: string): (a: Row, b: Row) => number {
  const [column = '', ...modifiers] = order.split('.');
  const isDescending = modifiers.includes('desc');
  const areNullsFirst =
    modifiers.includes('nullsfirst') || (isDescending && !modifiers.includes('nullslast'));
  return (rowA, rowB) => {
    const [a, b] = [readColumn(rowA, column), readColumn(rowB, column)];
    if (a === null && b === null) return 0;
    if (a === null || b === null) return (a === null) === areNullsFirst ? -1 : 1;
    return isDescending ? -compare(a, toText(b)) : compare(a, toText(b));
  };
}

/** The columns that 'select' names: '*', 'id,name:title,slug:metadata->>slug'. */
export function selectColumns(row: Row, select: string): Row {
  const selected: Row = {};
  for (const part of splitList(select)) {
    const [, alias, path = ''] = /^(?:(\w+):)?([\w*>-]+)$/.exec(part.trim()) ?? [];
    if (path === '') throw new Refusal(400, 'PGRST100', `Failed to parse select (${part})`);
    if (path === '*') Object.assign(selected, row);
    else selected[alias ?? path.replace(/.*>/, '')] = readColumn(row, path);
  }
  return selected;
}

function readColumn(row: Row, path: string): unknown {
  const [column = '', ...keys] = path.split(/->>?/);
  if (!(column in row)) throw new Refusal(400, '42703', `column ${column} does not exist`);
  return keys.reduce<unknown>((value, key) => (value as Row | null)?.[key], row[column]) ?? null;
}

function compare(value: unknown, wanted: string): number {
  if (typeof value === 'number') return value - Number(wanted);
  const text = toText(value);
  // Most times come from the server itself, and those sort as they are.
  if (text.length === wanted.length && text.endsWith('+00:00') && wanted.endsWith('+00:00'))
    return text < wanted ? -1 : text > wanted ? 1 : 0;
  const [time, wantedTime] = [parseMicros(text), parseMicros(wanted)];
  if (time !== undefined && wantedTime !== undefined) return time - wantedTime;
  return text < wanted ? -1 : text > wanted ? 1 : 0;
}

function toText(value: unknown): string {
  return typeof value === 'string' ? value : JSON.stringify(value);
}

/** The values of '(a,"b, c")' and '{a,b}'. */
function parseValues(list: string): string[] {
  return splitList(list.slice(1, -1)).map(unquote);
}

function unquote(text: string): string {
  return /^".*"$/s.test(text) ? text.slice(1, -1).replace(/\\(.)/gs, '$1') : text;
}

function parsePattern(pattern: string, ignoresCase: boolean): RegExp {
  const source = pattern
    .replace(/[.+^${}()|[\]\\?]/g, String.raw`\$&`)
    .replace(/[%*]/g, '.*')
    .replace(/_/g, '.');
  return new RegExp(`^${source}$`, ignoresCase ? 'si' : 's');
}

function splitAtDot(text: string): [string, string] {
  const dot = text.indexOf('.');
  return [text.slice(0, dot), text.slice(dot + 1)];
}

/** Splits at the commas outside quotes and brackets: 'a.eq.1,or(b.eq."x,y",c.is.null)'. */
function splitList(list: string): string[] {
  const parts: string[] = [];
  let part = '';
  let depth = 0;
  for (const [token] of list.matchAll(/"(?:\\.|[^"\\])*"|./gs)) {
    if ('({'.includes(token)) depth++;
    if (')}'.includes(token)) depth--;
    if (token === ',' && depth === 0) {
      parts.push(part);
      part = '';
    } else part += token;
  }
  return part === '' ? parts : [...parts, part];
}
