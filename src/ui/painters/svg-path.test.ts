/*
 * Compares the rewritten path text exactly, first for data that is accepted, then for the message
 * and position of each failure. No canvas is needed, as the parser goes from string to string.
 */
import { expect, test } from 'vitest';
import { parseSvgPathData } from './svg-path';

test.each([
  ['pairs after a move are lines', 'M0 0 10 0 10 10', 'M0 0L10 0L10 10'],
  ['so are relative ones', 'm1 1 2 2', 'M1 1L3 3'],
  [
    'a smooth curve mirrors the last one',
    'M0 0c1 1 2 2 3 3s4 4 5 5',
    'M0 0C1 1 2 2 3 3C4 4 7 7 8 8',
  ],
  ['but starts at the point after a line', 'M0 0L1 1S2 2 3 3', 'M0 0L1 1C1 1 2 2 3 3'],
  ['flags need no separators', 'M0 0a5 5 0 01-4 4', 'M0 0A5 5 0 0 1 -4 4'],
  ['nor do numbers that can only be two', 'M.5.5l0-4.88H9v1', 'M0.5 0.5L0.5 -4.38L9 -4.38L9 -3.38'],
  ['a close goes back to the start', 'M1 1L5 1Zl1 1', 'M1 1L5 1ZL2 2'],
  ['a number after a close ends the path', 'M0 0L1 1Z5', 'M0 0L1 1Z'],
  ['a number without any command gives nothing', '5 5', ''],
  ['separators alone give nothing', ' ,\n', ''],
])('%s', (_rule, data, path) => {
  expect(parseSvgPathData(data)).toBe(path);
});

// A bad number is reported where it should begin, a bad flag one place after it: the 2 stands at
// index 11 and gives 12.
test.each([
  ['M0 0L1 1Q2 2 3 3', 'Comando de trazo no soportado: Q'],
  ['M0 0A1 1 0 2 0 5 5', 'Bandera inválida en 12'],
  ['M0 0L1', 'Número esperado en 6'],
  ['M0\t0', 'Número esperado en 2'],
])('%j fails', (data, message) => {
  expect(() => parseSvgPathData(data)).toThrow(new SyntaxError(message));
});
