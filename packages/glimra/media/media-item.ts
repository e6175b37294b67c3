/*
 * Turns the raw list of posts into `MediaItem`s whose fields have been checked one by one. The
 * parsers return an array of one or none, so that `flatMap` converts the good entries and drops
 * the others in one pass. A post needs an id and a kind; any other field of the wrong shape is
 * left undefined or empty.
 */
import { fieldsOf, listOf, textOf, textsOf } from '../module/answers';
import { readOrRecall } from '../module/read-or-recall';

export interface PollOption {
  id: string;
  text: string;
  isCorrect: boolean;
}

/** One post. Which fields of its content count depends on its kind. */
export interface MediaItem {
  /** The key of its views, likes, answers and cached files. */
  id: string;
  /** Text, YouTube, HorizontalVideo, VerticalVideo, Image, Audio or Poll. Other kinds are not drawn. */
  media_type: string;
  tag: string[];
  view_count?: number;
  content: {
    text?: string;
    url?: string;
    title?: string;
    description?: string;
    thumbnail?: string;
    width?: number;
    height?: number;
    question?: string;
    options?: PollOption[];
  };
}

/**
 * Zero, negative numbers and NaN count as absent too, so a width or height that is present can be
 * divided by.
 */
const positive = (value: unknown) => (typeof value === 'number' && value > 0 ? value : undefined);

function optionOf(value: unknown): PollOption[] {
  const option = fieldsOf(value);
  const [id, text] = [textOf(option.id), textOf(option.text)];
  // Only a literal `true` marks the correct option; 1 or 'true' does not.
  return id && text ? [{ id, text, isCorrect: option.isCorrect === true }] : [];
}

function mediaItemOf(value: unknown): MediaItem[] {
  const item = fieldsOf(value);
  const [id, kind] = [textOf(item.id), textOf(item.media_type)];
  if (!id || !kind) return [];
  const content = fieldsOf(item.content);
  return [
    {
      id,
      media_type: kind,
      tag: textsOf(item.tag),
      view_count: positive(item.view_count),
      content: {
        text: textOf(content.text),
        url: textOf(content.url),
        title: textOf(content.title),
        description: textOf(content.description),
        thumbnail: textOf(content.thumbnail),
        width: positive(content.width),
        height: positive(content.height),
        question: textOf(content.question),
        options: listOf(content.options).flatMap(optionOf),
      },
    },
  ];
}

export async function fetchMediaItems() {
  const items = (await readOrRecall('glimra_posts', 'media')).flatMap(mediaItemOf);
  // A Map keeps a key's first place but its last value: of the ids a, b, a, the later a comes
  // first, then b.
  return [...new Map(items.map(item => [item.id, item])).values()];
}
