/*
 * Reads a text that maps letters to boxes in a picture, and lays out and paints strings with them.
 * `get` runs `read` once per path and keeps the outcome for later calls. `measure` and `draw` walk
 * a text alike: both skip letters without a sign and scale by font size over `_lineHeight`, so
 * widths match what is painted.
 */
#include "engine/drawing/NumberFont.h"

#include <cstdlib>
#include <map>
#include <sstream>

#include "engine/drawing/Painter.h"
#include "engine/files/Files.h"
#include "foundation/Log.h"
#include "foundation/Utf8.h"

namespace {

// Reads the fields of a line such as `char id=48 x=2 y=2 width=20`.
std::map<std::string, std::string> readFields(std::istringstream& line) {
  std::map<std::string, std::string> fields;
  for (std::string word; line >> word;) {
    // Words without an equals sign are dropped.
    size_t equals = word.find('=');
    if (equals != std::string::npos) fields[word.substr(0, equals)] = word.substr(equals + 1);
  }
  return fields;
}

}  // namespace

Ref<const NumberFont> NumberFont::get(std::string_view path) {
  static std::map<std::string, Ref<NumberFont>, std::less<>>& fonts =
      *new std::map<std::string, Ref<NumberFont>, std::less<>>;
  if (auto found = fonts.find(path); found != fonts.end()) return found->second;
  Ref<NumberFont> font;
  if (std::optional<std::string> text = Files::readText(path)) {
    font = make<NumberFont>();
    if (!font->read(path, *text)) {
      logWarning("{}: this is no number font that can be read; plain letters serve instead", path);
      font = nullptr;
    }
  }
  // A failure is kept as null too, so a missing or broken file is neither read nor logged again.
  return fonts[std::string(path)] = font;
}

bool NumberFont::read(std::string_view path, const std::string& text) {
  std::istringstream lines(text);
  for (std::string line; std::getline(lines, line);) {
    std::istringstream words(line);
    std::string kind;
    words >> kind;
    std::map<std::string, std::string> fields = readFields(words);
    // A missing field counts as 0, since `fields[name]` then adds an empty string.
    auto number = [&](const char* name) { return std::strtof(fields[name].c_str(), nullptr); };
    if (kind == "common") _lineHeight = number("lineHeight");
    if (kind == "page") {
      std::string file = fields["file"];
      // The picture is looked up beside the font file: "a/b.fnt" with "c.png" gives "a/c.png".
      // Without a slash, `npos + 1` wraps to 0 and the folder is empty.
      std::erase(file, '"');
      _picture = Pictures::get(std::string(path.substr(0, path.rfind('/') + 1)) + file);
    }
    if (kind == "char") {
      _signs[char32_t(number("id"))] = {{number("x"), number("y"), number("width"), number("height")},
                                        {number("xoffset"), number("yoffset")},
                                        number("xadvance")};
    }
  }
  // `measure` and `draw` divide by the line height, so it must be above 0.
  return _picture && _lineHeight > 0 && !_signs.empty();
}

Size NumberFont::measure(std::string_view text, float fontSize) const {
  float width = 0;
  for (char32_t letter : utf8Letters(text)) {
    if (auto sign = _signs.find(letter); sign != _signs.end()) width += sign->second.advance;
  }
  return {width * fontSize / _lineHeight, fontSize};
}

void NumberFont::draw(Painter& painter, std::string_view text, float fontSize) const {
  float scale = fontSize / _lineHeight, x = 0;
  for (char32_t letter : utf8Letters(text)) {
    auto found = _signs.find(letter);
    if (found == _signs.end()) continue;
    const Sign& sign = found->second;
    // Offsets count down from the line's top, but boxes are placed upwards from its bottom. With
    // line height 40, offset 5, height 30 and font size 20, the box starts at (35 - 30) * 0.5 =
    // 2.5.
    float top = _lineHeight - sign.offset.y;
    painter.drawPicture(*_picture, sign.box,
                        {(x + sign.offset.x) * scale, (top - sign.box.height) * scale, sign.box.width * scale,
                         sign.box.height * scale});
    x += sign.advance;
  }
}
