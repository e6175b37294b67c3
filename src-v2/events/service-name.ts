/** What admits the visitors, with what was chosen of it: "Park entry, Fast track". */
export function nameOfChoice(serviceName: string, categoryNames: readonly string[]) {
  const isNews = (name: string) => !serviceName.toLowerCase().includes(name.trim().toLowerCase());
  return [serviceName, ...new Set(categoryNames.filter(isNews))].join(', ');
}
