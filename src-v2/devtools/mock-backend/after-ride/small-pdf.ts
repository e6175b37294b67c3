/** A real PDF of one page: a heading and lines of plain Latin text. */
export function smallPdf(heading: string, lines: readonly string[]): string {
  // Plain ASCII makes characters equal bytes, which the stream length and the offsets below rely
  // on. Backslashes and brackets are escaped, since they delimit PDF strings.
  const literal = (text: string) => `(${text.replace(/[^ -~]/g, '?').replace(/[\\()]/g, '\\$&')})`;
  const content = `BT /F1 22 Tf 36 540 Td ${literal(heading)} Tj /F1 13 Tf 24 TL 0 -16 Td ${lines.map(line => `${literal(line)} '`).join(' ')} ET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 420 595] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ];
  let pdf = '%PDF-1.4\n';
  let table = '0000000000 65535 f \n';
  for (const [i, object] of objects.entries()) {
    // The offset must be read before the object is appended: the first is 9, the length of the
    // header. Padding keeps each entry at 20 bytes.
    table += `${String(pdf.length).padStart(10, '0')} 00000 n \n`;
    pdf += `${i + 1} 0 obj\n${object}\nendobj\n`;
  }
  // Counts the free entry 0 too: five objects give 6.
  const size = objects.length + 1;
  return `${pdf}xref\n0 ${size}\n${table}trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${pdf.length}\n%%EOF\n`;
}
