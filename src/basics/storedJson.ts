/** What the portal keeps as JSON text, and sometimes sends unpacked; nothing where it can't be read. */
export function storedJson(value: unknown): unknown {
  if (typeof value !== 'string') return value ?? undefined;
  try {
    return JSON.parse(value) ?? undefined;
  } catch {
    return undefined;
  }
}
