/*
 * Looks up texts by key, first in `Translation` and then in the English table, and fills in their
 * parameters. A key that neither has gives an empty text and a warning, so callers needn't handle
 * a failure.
 */
#include "qel/base/text/Strings.h"

#include <set>

#include "database/DataReader.h"
#include "foundation/Log.h"
#include "qel/base/text/Translation.h"

namespace {

const Value& findEnglish(std::string_view key) { return DataReader::getDataByNameIdAndKey("Text_EN", key, "Text"); }

}  // namespace

template <std::same_as<Value> Map>
std::string Strings::get(std::string_view key, const Map& parameters) {
  // Things without a name have an empty key, which is no mistake.
  if (key.empty()) return {};
  const auto fill = [&](std::string text) {
    // Without parameters the text skips the template, so its placeholders stay for `newTemplate`
    // to fill later.
    return parameters.empty() ? text : TextTemplate(std::move(text)).stringify(parameters);
  };
  if (std::optional<std::string> translated = Translation::find(key)) return fill(std::move(*translated));
  const Value& english = findEnglish(key);
  if (!english) {
    // The set lives as long as the program, so a key is warned about once, however often a screen
    // asks.
    static std::set<std::string, std::less<>> reported;
    if (reported.emplace(key).second) logWarning("no text \"{}\"; add it to data/texts/", key);
    return {};
  }
  Translation::reportMissing(key);
  return fill(english.asText());
}
// The template's body is only in this file, so other files link against this instance.
template std::string Strings::get(std::string_view key, const Value& parameters);

std::string Strings::get(std::string_view key, std::initializer_list<Value::Entry> parameters) {
  return get(key, Value::map(parameters));
}

bool Strings::has(std::string_view key) { return Translation::find(key) || !findEnglish(key).isNothing(); }

TextTemplate Strings::newTemplate(std::string_view key) { return TextTemplate(get(key)); }

// The code itself is the text key: 1001 looks for "1001".
std::string Strings::find(int resultCode) {
  std::string key = std::to_string(resultCode);
  return has(key) ? get(key) : get("Error_Unknown", {{"code", resultCode}});
}
