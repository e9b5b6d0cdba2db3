#include "qel/base/text/ServerWords.h"

#include <algorithm>
#include <unordered_map>

#include "database/DataReader.h"
#include "foundation/Json.h"
#include "qel/base/text/Translation.h"

namespace {

// Words and their translations, as JSON writes them, but without the quotes around them.
using Words = std::unordered_map<std::string, std::string>;

struct Dictionary {
  int edition = 0;
  Words toReader, toServer;

  // Only names are translated back into English. Anything else that a player types is sent as it is.
  void add(const std::string& english, const std::string& translated, bool isName) {
    const std::string server = writeJson(english), reader = writeJson(translated);
    toReader.emplace(server.substr(1, server.size() - 2), reader.substr(1, reader.size() - 2));
    if (isName) toServer.emplace(reader.substr(1, reader.size() - 2), server.substr(1, server.size() - 2));
  }
};

struct Word {
  std::string english, translated;
};

// The text keys of the parts that servers put names together from. `kNames` lists which parts follow each other.
constexpr std::string_view kNameParts[] = {"TownFirst_",    "TownLast_",     "TownNameFirst_", "TownNameMiddle_",
                                           "TownNameLast_", "TownKidFirst_", "TownKidBoy_",    "TownKidGirl_"};
const std::vector<size_t> kNames[] = {{0, 1}, {2, 3, 4}, {2, 3}, {2, 4}, {3, 4}, {5, 6}, {5, 7}};

Dictionary readDictionary() {
  Dictionary words;
  std::vector<Word> parts[std::size(kNameParts)];
  const Value records = DataReader::getRecordsByConditionStr("Text_EN", "Id between 'Town' and 'Towo'");
  for (const auto& [key, record] : records.entries()) {
    const std::optional<std::string> translated = Translation::find(key);
    if (!translated) continue;
    const auto part = std::ranges::find_if(kNameParts, [&](std::string_view each) { return key.starts_with(each); });
    if (part != std::end(kNameParts))
      parts[part - std::begin(kNameParts)].push_back({record["Text"].asText(), *translated});
    else
      words.add(record["Text"].asText(), *translated, key.ends_with("_Name"));
  }
  for (const std::vector<size_t>& order : kNames) {
    std::vector<Word> names{{}};
    for (size_t part : order) {
      std::vector<Word> longer;
      for (const Word& name : names)
        for (const Word& word : parts[part])
          longer.push_back({name.english + word.english, name.translated + word.translated});
      names = std::move(longer);
    }
    for (const Word& name : names) words.add(name.english, name.translated, true);
  }
  return words;
}

const Dictionary& dictionary() {
  static Dictionary words;
  if (words.edition != Translation::getEdition()) {
    words = readDictionary();
    words.edition = Translation::getEdition();
  }
  return words;
}

// Returns the position of the quote that closes the text which begins at `begin`.
size_t findEnd(std::string_view message, size_t begin) {
  size_t end = begin;
  while (end < message.size() && message[end] != '"') end += message[end] == '\\' ? 2 : 1;
  return std::min(end, message.size());
}

// True for keys of ids, which aren't translated: a letter's `mailConfigId` may be "Welcome", which is also a headline.
bool isId(std::string_view key) { return key == "id" || key.ends_with("Id") || key.ends_with("Ids"); }

// Translates a message that another message holds as a text. Each quote in it has a backslash before it.
void replaceInside(std::string& text, const Words& words) {
  constexpr std::string_view kQuote = "\\\"";
  bool isOfId = false;
  for (size_t quote = text.find(kQuote); quote != text.npos;) {
    const size_t begin = quote + kQuote.size(), end = text.find(kQuote, begin);
    if (end == text.npos) return;
    const auto found = words.find(text.substr(begin, end - begin));
    const bool isKey = text.compare(end + kQuote.size(), 1, ":") == 0;
    const bool isPlain = !isKey && !isOfId && found != words.end() && found->second.find('\\') == std::string::npos;
    if (isKey) isOfId = isId(std::string_view(text).substr(begin, end - begin));
    if (isPlain) text.replace(begin, end - begin, found->second);
    quote = isPlain ? begin + found->second.size() : end;
  }
}

std::string replaceTexts(std::string_view message, const Words& words) {
  std::string result;
  size_t copied = 0;
  bool isOfId = false;
  for (size_t quote = message.find('"'); quote != message.npos; quote = message.find('"', quote)) {
    const size_t begin = quote + 1, end = findEnd(message, begin);
    std::string text(message.substr(begin, end - begin));
    const bool isKey = end + 1 < message.size() && message[end + 1] == ':';
    if (isKey) isOfId = isId(text);
    if (const auto found = words.find(text); !isKey && !isOfId && found != words.end())
      text = found->second;
    else
      replaceInside(text, words);
    result.append(message, copied, begin - copied).append(text);
    copied = end;
    quote = std::min(end + 1, message.size());
  }
  return result.append(message, copied);
}

bool isTranslated() { return LanguageEnv::getCurrentLanguage() != LanguageEnv::kDefaultLanguage; }

}  // namespace

Value ServerWords::read(std::string_view message) {
  return parseJson(isTranslated() ? replaceTexts(message, dictionary().toReader) : message);
}

std::string ServerWords::write(const Value& message) {
  return isTranslated() ? replaceTexts(writeJson(message), dictionary().toServer) : writeJson(message);
}
