/*
 * Fills a text in one pass from left to right, copying the plain pieces between the placeholders
 * as it goes. A value is looked up by name, or computed by a function. After a value that reads
 * exactly "1", the next plain piece gets its counted noun in the singular. Filled-in values aren't
 * scanned for placeholders again.
 */
#include "qel/base/text/TextTemplate.h"

#include <algorithm>
#include <cctype>

namespace {

// The nouns that English texts count. Other words keep their "s" after a 1, as in "Floor 1 opens".
constexpr std::string_view kCounted[] = {"box",    "day",   "draw",  "fight",  "floor", "fragment",
                                         "hero",   "hour",  "level", "minute", "point", "prize",
                                         "second", "slice", "star",  "thing",  "time",  "win"};

// `values` wins over `more`. With a colon, "linear:Damage" calls `more["linear"]` with
// `values["Damage"]`; the argument isn't looked up in `more`.
Value findValue(std::string_view name, const Value& values, const Value& more) {
  size_t colon = name.find(':');
  if (colon == name.npos) return values[name] ? values[name] : more[name];
  const Value::Function& function = more[name.substr(0, colon)].asFunction();
  return function(values[name.substr(colon + 1)]);
}

// Returns the text that follows a 1 with its noun in the singular, for "1 day" in place of "1 days".
std::string countOne(std::string_view text) {
  // Markup between the number and the noun is stepped over: in "</b> days" the space is found at
  // index 4.
  size_t begin = 0;
  while (text.substr(begin).starts_with('<')) begin = std::min(text.size(), text.find('>', begin)) + 1;
  if (begin >= text.size() || text[begin++] != ' ') return std::string(text);
  if (text.substr(begin).starts_with("more ")) begin += 5;
  const auto end = std::find_if_not(text.begin() + begin, text.end(), [](unsigned char c) { return std::isalpha(c); });
  const std::string_view word(text.begin() + begin, end);
  // The ending must be all that is left of the word: "days" and "boxes" lose theirs, "daylight"
  // stays as it is.
  for (std::string_view one : kCounted)
    if (word.starts_with(one) && (word.substr(one.size()) == "s" || word.substr(one.size()) == "es"))
      return std::string(text.substr(0, begin)).append(one).append(end, text.end());
  return std::string(text);
}

}  // namespace

std::string TextTemplate::stringify(const Value& values, const Value& more) const {
  std::string result;
  std::string_view rest = _text;
  bool isOne = false;
  const auto addPlain = [&](std::string_view text) {
    isOne ? result.append(countOne(text)) : result.append(text);
    // Even an empty piece clears the flag, so a 1 doesn't reach past the placeholder that follows
    // it.
    isOne = false;
  };
  for (size_t begin; (begin = rest.find("${")) != rest.npos;) {
    size_t end = rest.find('}', begin);
    // Without a closing brace, the rest is added as plain text below.
    if (end == rest.npos) break;
    addPlain(rest.substr(0, begin));
    const std::string_view name = rest.substr(begin + 2, end - begin - 2);
    if (const Value value = findValue(name, values, more)) {
      const std::string filled = value.asText();
      isOne = filled == "1";
      result += filled;
    } else {
      result += rest.substr(begin, end + 1 - begin);
    }
    rest.remove_prefix(end + 1);
  }
  addPlain(rest);
  return result;
}
