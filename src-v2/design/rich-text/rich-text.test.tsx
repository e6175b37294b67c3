/*
 * Checks how a text is cut into pieces and how those pieces come out in three forms: a plain list,
 * an HTML string and rendered components. The first table calls the splitter directly, so a wrong
 * cut shows there before it blurs the other tests. One highlight is shared by the table and the
 * HTML test.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { formatedHtml } from '../spare/formatted-html';
import { HighlightedText } from '../spare/HighlightedText';
import { HighlightedTypography } from './HighlightedTypography';
import { Highlight } from './highlight';
import { splitText } from './split-text';

const TAGS = '#one, #two';
const PLACE = 'x (a. (ab';
const all = { hashtags: true, mentions: true, emails: true, links: true };
/**
 * Of these three keywords only "road" may find anything, without its quotes and spaces. A blank
 * keyword that became an empty pattern would match at every position.
 */
const road = new Highlight({ keywords: [' "road" ', '  ', '""'], className: 'found' });

test.each([
  ['', { highlights: [road] }, []],
  ['MG Road, ROAD 2', { highlights: [road] }, ['MG ', 'Road', ', ', 'ROAD', ' 2']],
  ['MG Road', { highlights: [road], caseSensitive: true }, ['MG Road']],
  ['MG Road', { highlights: [new Highlight({ keywords: [' '] })] }, ['MG Road']],
  ['#a and b# go', { hashtags: true }, ['#a', ' and ', 'b#', ' go']],
  ['a@b @c', { mentions: true }, ['a@b ', '@c']],
  ['write a.b@c.in now', { emails: true }, ['write ', 'a.b@c.in', ' now']],
  ['see HTTPS://x.in/a', { links: true }, ['see ', 'HTTPS://x.in/a']],
])('%p is cut into its pieces', (text, options, pieces) => {
  expect(splitText({ text, ...options })).toEqual(pieces);
});

test('as HTML, texts and attributes are escaped, and a link never runs a script', () => {
  const html = formatedHtml({
    text: '<b>road</b> & javascript:x.foo() a@b.in',
    highlights: [road],
    links: true,
    emails: true,
    linkClassName: '"><script>',
  });
  // The class given for links lands on the link alone; the mail address, for which none was given,
  // gets an empty one.
  expect(html).toBe(
    [
      '<span>&lt;b&gt;</span><span class="found">road</span><span>&lt;/b&gt; &amp; </span>',
      '<a class="&quot;&gt;&lt;script&gt;" href="https://javascript:x.foo()">javascript:x.foo()</a>',
      '<span> </span><a class="" href="mailto:a@b.in">a@b.in</a>',
    ].join(''),
  );
});

test('each recognised piece is pressed on its own', () => {
  const onHashtagPress = jest.fn();
  render(
    <HighlightedText {...all} onHashtagPress={onHashtagPress}>
      {TAGS}
    </HighlightedText>,
  );
  for (const button of screen.getAllByRole('button')) fireEvent.press(button);
  // The comma belongs to the first piece, so the handler gets "#one," and not "#one".
  expect(onHashtagPress.mock.calls).toEqual([['#one,'], ['#two']]);
});

test('a search term is taken literally', () => {
  const lookOf = (text: string) => StyleSheet.flatten(screen.getByText(text).props.style).color;
  // Read as a pattern, "(a." would throw for its open bracket, and a bare dot would also match the
  // b in "(ab".
  render(<HighlightedTypography searchTerm="(a.">{PLACE}</HighlightedTypography>);
  expect(lookOf('(a.')).not.toBe(lookOf(' (ab'));
});
