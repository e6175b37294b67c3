import { type Html, html } from './html';

export type ReceiptRow = readonly [label: string, value: string | undefined];

/** Labels with their values. A row without a value is left out. */
export const receiptRows = (rows: readonly ReceiptRow[]) =>
  html`<table>${rows.map(([label, value]) => !!value && html`<tr><td>${label}</td><td>${value}</td></tr>`)}</table>`;

export const receiptSection = (heading: string, content: Html | readonly Html[]) =>
  html`<section><h2>${heading}</h2>${content}</section>`;

interface Receipt {
  title: string;
  /** A picture as inline data. Without one, the issuer's name stands in its place. */
  appLogoImage?: string;
  issuer: string;
  facts: readonly ReceiptRow[];
  total: ReceiptRow;
  sections: readonly Html[];
  footnote?: string;
}

const style = html`<style>
  @page { margin: 40px }
  body { margin: 0; font: 15px/1.5 system-ui, sans-serif; color: #14171f }
  header, .total { display: flex; justify-content: space-between; align-items: center; gap: 24px }
  header { margin-bottom: 24px }
  header img { max-height: 48px; max-width: 220px }
  h1, header b { margin: 0; font-size: 26px }
  h2 { margin: 28px 0 6px; font-size: 16px }
  section { break-inside: avoid }
  table { width: 100%; border-collapse: collapse }
  td, th { padding: 7px 0 7px 16px; border-bottom: 1px solid #e0e3e8; text-align: end; vertical-align: top }
  td:first-child, th:first-child { padding-inline-start: 0; text-align: start; color: #5b6777 }
  .total { margin-top: 24px; padding: 16px 20px; border: 2px solid; border-radius: 12px; font-size: 22px }
  footer { margin-top: 32px; font-size: 12px; color: #5b6777 }
</style>`;

/**
 * The page of a receipt for a ride, a journey or a pass. It loads nothing, so it
 * can be made without a network.
 */
export const receiptFrame = ({ title, appLogoImage, issuer, facts, total, sections, footnote }: Receipt) =>
  html`<!doctype html>
<html><head><meta charset="utf-8"><title>${title}</title>${style}</head>
<body>
  <header>${appLogoImage ? html`<img src="${appLogoImage}" alt="${issuer}">` : html`<b>${issuer}</b>`}<h1>${title}</h1></header>
  ${receiptRows(facts)}
  ${sections}
  <div class="total"><span>${total[0]}</span><b>${total[1]}</b></div>
  <footer>${footnote}</footer>
</body></html>`;
