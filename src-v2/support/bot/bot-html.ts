import { Parser } from 'htmlparser2';

/** A stretch of text with one look. */
export interface BotText {
  text: string;
  isBold?: boolean;
  isItalic?: boolean;
  isUnderlined?: boolean;
  link?: string;
}

export interface BotBlock {
  texts: readonly BotText[];
  /** An empty line stands before it. */
  hasGap: boolean;
}

type Look = Omit<BotText, 'text'>;

/** Only what can't run anything is opened. */
const safeLink = (address = '') => (/^(https?:\/\/|tel:|mailto:)/i.test(address) ? address : undefined);

/** The looks that inline styles ask for, as far as they are known. */
const lookOfStyle = (css = ''): Look => ({
  ...(/font-weight\s*:\s*(bold|[6-9]00)/i.test(css) && { isBold: true }),
  ...(/font-style\s*:\s*italic/i.test(css) && { isItalic: true }),
  ...(/text-decoration[^;]*underline/i.test(css) && { isUnderlined: true }),
});

const looks: Readonly<Record<string, (attributes: Record<string, string>) => Look>> = {
  b: () => ({ isBold: true }),
  strong: () => ({ isBold: true }),
  h1: () => ({ isBold: true }),
  h2: () => ({ isBold: true }),
  h3: () => ({ isBold: true }),
  i: () => ({ isItalic: true }),
  em: () => ({ isItalic: true }),
  u: () => ({ isUnderlined: true }),
  a: ({ href }) => ({ link: safeLink(href) }),
};
const paragraphs = ['p', 'h1', 'h2', 'h3', 'ul', 'ol'];
const lines = [...paragraphs, 'div', 'li', 'tr'];
/** Elements whose content is never shown. */
const silent = ['script', 'style', 'title', 'template'];

/**
 * Reads the little HTML that the bot writes. A line break ends a block, and
 * several leave a gap before the next.
 */
export function splitBotHtml(html: string): BotBlock[] {
  const blocks: BotBlock[] = [];
  const open: { name: string; look: Look }[] = [];
  let texts: BotText[] = [];
  let breaks = 0;

  function endLine(count: number) {
    const trimmed = trimEnds(texts);
    if (trimmed.length > 0) {
      blocks.push({ texts: trimmed, hasGap: blocks.length > 0 && breaks > 1 });
      breaks = 0;
    }
    breaks += count;
    texts = [];
  }

  const parser = new Parser({
    onopentag(name, attributes) {
      if (lines.includes(name)) endLine(paragraphs.includes(name) ? 2 : 0);
      if (name === 'br') endLine(1);
      else open.push({ name, look: { ...lookOfStyle(attributes.style), ...looks[name]?.(attributes) } });
      if (name === 'li') texts.push({ text: '• ' });
    },
    ontext(text) {
      if (open.some(({ name }) => silent.includes(name))) return;
      const look: Look = Object.assign({}, ...open.map(tag => tag.look));
      texts.push({ text: text.replace(/\s+/g, ' '), ...look });
    },
    onclosetag(name) {
      const at = open.findLastIndex(tag => tag.name === name);
      if (at >= 0) open.length = at;
      if (lines.includes(name)) endLine(paragraphs.includes(name) ? 2 : 0);
    },
  });
  parser.end(html);
  endLine(0);
  return blocks;
}

function trimEnds(texts: readonly BotText[]): BotText[] {
  const whole = texts.map(({ text }) => text).join('');
  if (!whole.trim() || whole.trim() === '•') return [];
  return texts
    .map((part, index) => {
      const start = index === 0 ? part.text.trimStart() : part.text;
      return { ...part, text: index === texts.length - 1 ? start.trimEnd() : start };
    })
    .filter(({ text }) => text !== '');
}

/** Marks in the bot's texts that stand for drawings of other apps. */
const drawings = ['{#FARE_ARROW#}', '{#DISTANCE_ARROW#}'];

export const withoutDrawings = (text: string) =>
  drawings.reduce((left, drawing) => left.replace(drawing, ''), text);

export const hasMarkup = (text: string) => /<\/?[a-z][^>]*>|&#?\w+;/i.test(text);
