/** The numbers of documents, ascending. */
export type DocList = number[];

/**
 * Most nodes have one child, so children are chained: a map for each would cost
 * more than the rest of the index.
 */
export interface TrieNode {
  letter: number;
  firstChild: TrieNode | undefined;
  nextSibling: TrieNode | undefined;
  /** The documents with a word that ends here. */
  docs: DocList | undefined;
}

export const emptyNode = (letter = 0, nextSibling?: TrieNode): TrieNode => ({
  letter,
  firstChild: undefined,
  nextSibling,
  docs: undefined,
});

function childOf(node: TrieNode, letter: number) {
  let child = node.firstChild;
  while (child && child.letter !== letter) child = child.nextSibling;
  return child;
}

/** The node keeps the list itself, so documents that are added to it later are in the trie too. */
export function insertToken(root: TrieNode, token: string, docs: DocList) {
  let node = root;
  for (let at = 0; at < token.length; at++) {
    const letter = token.charCodeAt(at);
    let child = childOf(node, letter);
    if (!child) {
      child = emptyNode(letter, node.firstChild);
      node.firstChild = child;
    }
    node = child;
  }
  node.docs = docs;
}

/** The documents of every word that starts with the prefix. */
export function collectPrefixCandidates(root: TrieNode, prefix: string): DocList[] {
  let start: TrieNode | undefined = root;
  for (let at = 0; start && at < prefix.length; at++) start = childOf(start, prefix.charCodeAt(at));
  const lists: DocList[] = [];
  const gather = (node: TrieNode) => {
    if (node.docs) lists.push(node.docs);
    for (let child = node.firstChild; child; child = child.nextSibling) gather(child);
  };
  if (start) gather(start);
  return lists;
}

/**
 * The documents of every word that is at most `budget` edits away from the
 * token, each with its least distance.
 */
export function collectWithinDistance(root: TrieNode, token: string, budget: number): Map<number, number> {
  const distances = new Map<number, number>();
  // One row of the Levenshtein table for each depth of the trie, used again by every node of that depth.
  const rows = [Array.from({ length: token.length + 1 }, (_, at) => at)];

  function visitChildren(parent: TrieNode, depth: number) {
    const above = rows[depth - 1] as number[];
    rows[depth] ??= above.map(() => depth);
    const row = rows[depth];
    for (let node = parent.firstChild; node; node = node.nextSibling) {
      let cost = depth;
      let least = depth;
      for (let at = 1; at <= token.length; at++) {
        const replaced = (above[at - 1] as number) + (token.charCodeAt(at - 1) === node.letter ? 0 : 1);
        cost = Math.min(replaced, cost + 1, (above[at] as number) + 1);
        row[at] = cost;
        if (cost < least) least = cost;
      }
      if (cost <= budget && node.docs) {
        for (const doc of node.docs) distances.set(doc, Math.min(cost, distances.get(doc) ?? cost));
      }
      if (least <= budget) visitChildren(node, depth + 1);
    }
  }

  visitChildren(root, 1);
  return distances;
}
