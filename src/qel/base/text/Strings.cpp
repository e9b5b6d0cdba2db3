#include "qel/base/text/Strings.h"

#include <set>

#include "database/DataReader.h"
#include "foundation/Log.h"
#include "qel/base/text/LanguageEnv.h"

namespace {

// The default language stands in for what isn't translated yet.
const Value& findText(std::string_view key) {
  const std::string table = "Text_" + LanguageEnv::getName(LanguageEnv::getCurrentLanguage());
  static const std::string kDefaultTable = "Text_" + LanguageEnv::getName(LanguageEnv::kDefaultLanguage);
  if (table != kDefaultTable && DataReader::hasTable(table))
    if (const Value& text = DataReader::getDataByNameIdAndKey(table, key, "Text")) return text;
  return DataReader::getDataByNameIdAndKey(kDefaultTable, key, "Text");
}

}  // namespace

template <std::same_as<Value> Map>
std::string Strings::get(std::string_view key, const Map& parameters) {
  // What has no name.
  if (key.empty()) return {};
  const Value& text = findText(key);
  if (!text) {
    static std::set<std::string, std::less<>> reported;
    if (reported.emplace(key).second) logWarning("no text \"{}\"; add it to data/texts/", key);
    return {};
  }
  return parameters.empty() ? text.asText() : TextTemplate(text.asText()).stringify(parameters);
}
template std::string Strings::get(std::string_view key, const Value& parameters);

std::string Strings::get(std::string_view key, std::initializer_list<Value::Entry> parameters) {
  return get(key, Value::map(parameters));
}

bool Strings::has(std::string_view key) { return !findText(key).isNothing(); }

TextTemplate Strings::newTemplate(std::string_view key) { return TextTemplate(get(key)); }

std::string Strings::find(int resultCode) {
  std::string key = std::to_string(resultCode);
  return has(key) ? get(key) : get("Error_Unknown", {{"code", resultCode}});
}
