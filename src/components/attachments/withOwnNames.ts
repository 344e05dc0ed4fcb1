/** Files under names of their own: of two called "image.jpg", as iPhones name every photo, the portal keeps one. */
export function withOwnNames<File extends { name: string }>(files: File[], stored: Iterable<string> = []) {
  const taken = new Set([...stored].map((name) => name.toLowerCase()));
  return files.map((file): File => {
    let { name } = file;
    for (let number = 2; taken.has(name.toLowerCase()); number++)
      name = file.name.replace(/(\.[^.]*)?$/, (ending) => `-${number}${ending}`);
    taken.add(name.toLowerCase());
    return { ...file, name };
  });
}
