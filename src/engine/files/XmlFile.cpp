#include "engine/files/XmlFile.h"

#include <algorithm>
#include <charconv>

#include "engine/files/Files.h"
#include "foundation/Log.h"

bool XmlFile::load(std::string_view name) {
  _place = Files::find(name);
  auto text = Files::readText(name);
  if (!text) {
    logError("\"{}\": no such file", name);
    return false;
  }
  _text = std::move(*text);
  auto result = _document.load_buffer(_text.data(), _text.size());
  if (result && getRoot()) return true;
  auto line = 1 + std::count(_text.begin(), _text.begin() + std::min<ptrdiff_t>(result.offset, _text.size()), '\n');
  logError("{}:{}: {}", _place, line, result ? "nothing in it" : result.description());
  return false;
}

void XmlFile::complain(pugi::xml_node at, std::string_view problem) const {
  auto offset = std::clamp<ptrdiff_t>(at.offset_debug(), 0, _text.size());
  auto line = 1 + std::count(_text.begin(), _text.begin() + offset, '\n');
  std::string complaint = StringFormat("{}:{}: {}", _place, line, problem);
  if (_told.insert(complaint).second) writeLog(LogLevel::kError, complaint);
}

void XmlFile::expectOnly(pugi::xml_node at, std::initializer_list<std::string_view> attributes) const {
  for (pugi::xml_attribute attribute : at.attributes())
    if (std::find(attributes.begin(), attributes.end(), attribute.name()) == attributes.end())
      complain(at, StringFormat("<{}> has no attribute \"{}\"", at.name(), attribute.name()));
}

namespace {

template <class T, class Parse>
T read(const XmlFile& file, pugi::xml_node at, const char* attribute, T otherwise, const char* form, Parse&& parse) {
  pugi::xml_attribute found = at.attribute(attribute);
  if (!found) return otherwise;
  if (std::optional<T> value = parse(std::string_view(found.value()))) return *value;
  file.complain(at, StringFormat("{}=\"{}\": expected {}", attribute, found.value(), form));
  return otherwise;
}

std::optional<Vec2> parsePair(std::string_view text) {
  auto numbers = parseNumbers(text, 2);
  if (!numbers || numbers->count == 0) return std::nullopt;
  return Vec2{numbers->items[0], numbers->items[numbers->count - 1]};
}

}  // namespace

float XmlFile::readNumber(pugi::xml_node at, const char* attribute, float otherwise) const {
  return read<float>(*this, at, attribute, otherwise, "a number", [](std::string_view text) -> std::optional<float> {
    auto numbers = parseNumbers(text, 1);
    return numbers && numbers->count == 1 ? std::optional(numbers->items[0]) : std::nullopt;
  });
}

bool XmlFile::readFlag(pugi::xml_node at, const char* attribute, bool otherwise) const {
  return read<bool>(*this, at, attribute, otherwise, "true or false", [](std::string_view text) -> std::optional<bool> {
    if (text == "true") return true;
    return text == "false" ? std::optional(false) : std::nullopt;
  });
}

Vec2 XmlFile::readPair(pugi::xml_node at, const char* attribute, Vec2 otherwise) const {
  return read<Vec2>(*this, at, attribute, otherwise, "\"x,y\"", parsePair);
}

Size XmlFile::readSize(pugi::xml_node at, const char* attribute, Size otherwise) const {
  Vec2 pair = readPair(at, attribute, {otherwise.width, otherwise.height});
  return {pair.x, pair.y};
}

Color XmlFile::readColor(pugi::xml_node at, const char* attribute, Color otherwise) const {
  return read<Color>(*this, at, attribute, otherwise, "\"#rrggbb\"", parseColor);
}

std::optional<NumberList> parseNumbers(std::string_view text, int most) {
  NumberList list;
  const char* at = text.data();
  const char* end = at + text.size();
  auto skip = [&] {
    while (at < end && (*at == ',' || *at == ' ')) ++at;
  };
  for (skip(); at < end; skip()) {
    if (list.count == std::min(most, NumberList::kMost)) return std::nullopt;
    auto [stop, error] = std::from_chars(at, end, list.items[list.count++]);
    if (error != std::errc()) return std::nullopt;
    at = stop;
  }
  return list;
}

std::optional<Color> parseColor(std::string_view text) {
  uint32_t rgb = 0;
  if (text.size() != 7 || text[0] != '#') return std::nullopt;
  auto [stop, error] = std::from_chars(text.data() + 1, text.data() + 7, rgb, 16);
  return error == std::errc() && stop == text.data() + 7 ? std::optional(Color::hex(rgb)) : std::nullopt;
}
