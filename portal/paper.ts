/** A PDF document of one page with a line of plain letters on it. */
export function paper(line: string): Uint8Array<ArrayBuffer> {
  // Brackets and backslashes would end or escape the PDF string, so they are dropped: "Notes (1)"
  // is drawn as "Notes 1".
  const text = `BT /F1 20 Tf 60 760 Td (${line.replace(/[()\\]/g, '')}) Tj ET`;
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F1 5 0 R>>>>>>',
    `<</Length ${text.length}>>stream\n${text}\nendstream`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>',
  ];
  let document = '%PDF-1.4\n';
  const places = objects.map((object, at) => {
    // Characters count as bytes here, which holds as long as the line is ASCII; a letter of two
    // bytes would shift the offsets after it.
    const place = document.length;
    document += `${at + 1} 0 obj${object}endobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const start = document.length;
  // Five objects and the free entry 0 make 6.
  const size = objects.length + 1;
  document += `xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}`;
  document += `trailer<</Size ${size}/Root 1 0 R>>\nstartxref\n${start}\n%%EOF`;
  return new TextEncoder().encode(document);
}
