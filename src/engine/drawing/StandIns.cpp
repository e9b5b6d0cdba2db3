/*
 * Makes pictures for names without a file by looking them up in tables of name patterns. The first
 * rule that fits gives the drawing, size, edges and caption, and settles the tint together with
 * the name; the result is an SVG picture that renders itself when its pixels are needed. Rules are
 * read at the first lookup and kept, so later changes to the tables aren't seen. Choices that look
 * random come from a hash of the file name, which keeps them stable.
 */
#include "engine/drawing/StandIns.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <cstdlib>
#include <vector>

#include "engine/drawing/ArtDrawing.h"
#include "engine/drawing/ArtTint.h"
#include "engine/drawing/SvgPicture.h"
#include "engine/drawing/TextImage.h"
#include "engine/files/Files.h"
#include "foundation/EventType.h"
#include "foundation/Log.h"
#include "foundation/Split.h"
#include "foundation/Utf8.h"

namespace {

constexpr std::string_view kTable = "asset/art/standins.csv";

// A line of standins.csv: the names that it is for, and the drawing that they get.
struct Rule {
  std::string pattern, drawing, view;
  Size size;
  // Either "number", a colour such as "#f2b33a", or something else for a tint by hash. A "!" at
  // the end keeps a colour word in the name from winning.
  std::string tint;
  Size edges;  // the width of the side edges and the height of the others, which aren't stretched
  std::string text;
};

// True if the name fits the pattern, in which "*" stands for anything. Capitals don't matter.
bool matches(std::string_view pattern, std::string_view name) {
  while (!pattern.empty() && pattern[0] != '*') {
    auto lower = [](char c) { return std::tolower(static_cast<unsigned char>(c)); };
    if (name.empty() || lower(pattern[0]) != lower(name[0])) return false;
    pattern.remove_prefix(1);
    name.remove_prefix(1);
  }
  if (pattern.empty()) return name.empty();
  pattern.remove_prefix(1);
  // Lets the star swallow i characters and matches the rest anew. For "btn_*_big" and
  // "btn_red_big", "_big" fits at i = 3. The loop includes name.size(), or a star at the end
  // couldn't take the whole rest.
  for (size_t i = 0; i <= name.size(); ++i) {
    if (matches(pattern, name.substr(i))) return true;
  }
  return false;
}

std::optional<Rule> readRule(const std::string& line) {
  std::vector<std::string> fields = split(line, ",");
  constexpr size_t kFields = 9;
  if (fields.size() != kFields) return std::nullopt;
  auto number = [&](size_t i) { return std::strtof(fields[i].c_str(), nullptr); };
  Rule rule{fields[0], fields[1], fields[2], {number(3), number(4)}, fields[5], {number(6), number(7)}, fields[8]};
  if (rule.pattern.empty() || rule.drawing.empty() || rule.size.width <= 0 || rule.size.height <= 0)
    return std::nullopt;
  return rule;
}

void addRules(std::vector<Rule>& rules, const std::string& file) {
  std::optional<std::string> table = Files::readText(file);
  if (!table) return logWarning("\"{}\" is missing: pictures without a file are plain tiles", file);
  std::vector<std::string> lines = split(*table, "\n");
  for (size_t i = 0; i < lines.size(); ++i) {
    if (lines[i].empty() || lines[i][0] == '#' || lines[i].starts_with("name,")) continue;
    if (std::optional<Rule> rule = readRule(lines[i])) {
      rules.push_back(std::move(*rule));
    } else {
      logError("{}:{}: expected name, drawing, view, width, height, tint, edge_x, edge_y, text", file, i + 1);
    }
  }
}

std::vector<Rule> readRules() {
  std::vector<Rule> rules;
  for (const std::string& file : Files::listWithAdditions(kTable)) addRules(rules, file);
  return rules;
}

// The first rule that fits wins, so narrow patterns must come before wide ones. The returned
// reference stays valid, as both statics last as long as the program.
const Rule& findRule(std::string_view name) {
  static const std::vector<Rule> rules = readRules();
  static const Rule tile{"*", "", "", {96, 96}, "", {}, ""};
  std::string_view file = name.substr(name.rfind('/') + 1);
  for (const Rule& rule : rules) {
    bool isPath = rule.pattern.find('/') != std::string::npos;
    if (matches(rule.pattern, isPath ? name : file)) return rule;
  }
  return tile;
}

Color tintFor(const Rule& rule, std::string_view name) {
  std::string_view file = name.substr(name.rfind('/') + 1);
  // A colour word in the file name goes before the table's tint. With "#d9483b!" the table wins,
  // and strtoul stops at the "!".
  if (std::optional<Color> word = findTintWord(file); word && !rule.tint.ends_with('!')) return *word;
  if (rule.tint == "number") return findTintNumber(file).value_or(qualityTint(3));
  if (rule.tint.starts_with('#')) return Color::hex(std::strtoul(rule.tint.c_str() + 1, nullptr, 16));
  constexpr Color kTints[] = {Color::hex(0x4a8fe8), Color::hex(0xf07a3c), Color::hex(0x3fb58a), Color::hex(0x9a62e0),
                              Color::hex(0xf2b33a), Color::hex(0xe5508a), Color::hex(0x38a9c9), Color::hex(0xd9483b)};
  return kTints[EventType::hashOf(file) % std::size(kTints)];
}

// Returns the name of the drawing to use. If `drawing` ends with "*", as in "item-*", that is one of all drawings that
// begin with "item-", always the same one for a picture's name.
std::string chooseDrawing(const std::string& drawing, std::string_view name) {
  if (!drawing.ends_with('*')) return drawing;
  std::vector<std::string> fitting;
  for (const std::string& file : Files::list("asset/art")) {
    if (file.starts_with(drawing.substr(0, drawing.size() - 1)) && file.ends_with(".svg"))
      fitting.push_back(file.substr(0, file.size() - 4));
  }
  if (fitting.empty()) return drawing;
  uint64_t hash = EventType::hashOf(name.substr(name.rfind('/') + 1));
  // The shift folds higher bits into the remainder. Without it, eight fitting drawings would be
  // chosen by the same remainder as the hashed tint, so each such tint would come with one drawing
  // only.
  return fitting[(hash ^ hash >> 17) % fitting.size()];
}

constexpr std::string_view kPlainTile =
    "<svg xmlns='http://www.w3.org/2000/svg' width='96' height='96'><rect x='2' y='2' width='92' height='92' rx='12' "
    "fill='#4a5a78' stroke='#2b2a33' stroke-width='3'/></svg>";

void paintOver(Pixels& target, const Pixels& source, int left, int top) {
  for (int y = std::max(0, -top); y < source.height() && y + top < target.height(); ++y) {
    for (int x = std::max(0, -left); x < source.width() && x + left < target.width(); ++x) {
      uint32_t& pixel = target.row(y + top)[x + left];
      pixel = blendPixel(pixel, source.row(y)[x]);
    }
  }
}

// A drawing that fills any size. Its edges aren't stretched, and a caption may stand on it.
class StandInPicture : public SvgPicture {
 public:
  StandInPicture(std::string_view name, const std::string& svg, Size size, Size edges, std::string caption,
                 const TextLook& look, bool isNote = false)
      : SvgPicture(name, svg, size),
        _ownSize(readSize(svg)),
        _edges(edges),
        _caption(std::move(caption)),
        _look(look),
        _isNote(isNote) {
    _standIn = true;
    // The width of the edges alone switches them on. With edges of 20 and a size of 96 by 96, the
    // part that stretches is 56 by 56.
    if (edges.width > 0) _stretchedBox = middle(size);
  }

 protected:
  Ref<Pixels> draw(int width, int height) const override { return draw(getSize(), width, height); }
  // With edges, `draw` below asks the base class for the drawing in its own size, so that is the
  // size to prepare ahead.
  Size getDrawnSize() const override { return _edges.width > 0 ? _ownSize : getSize(); }
  // Only without edges and caption is the finished picture the same as the bare SVG drawing, which
  // is what SvgPicture may make in the background.
  bool isPlain() const override { return _edges.width == 0 && _caption.empty(); }

  // A frame with a caption is drawn anew in each size, since stretching would change the letters.
  bool isStretchable() const override { return _caption.empty(); }
  Ref<Pixels> makeFrame(const Rect& cap, Size size, float pixelsPerPoint) const override {
    if (isStretchable()) return SvgPicture::makeFrame(cap, size, pixelsPerPoint);
    return draw(size, int(std::lround(size.width * pixelsPerPoint)), int(std::lround(size.height * pixelsPerPoint)));
  }

 private:
  Rect middle(Size size) const {
    return {_edges.width, _edges.height, size.width - 2 * _edges.width, size.height - 2 * _edges.height};
  }

  // Renders the drawing at its own size times the scale, then stretches its middle. A 96 by 96
  // tile with edges of 20, shown as 192 by 96 points in 384 by 192 pixels, has a scale of 2: it is
  // drawn as 192 by 192, and its middle of 112 by 112 grows to 304 by 112.
  Ref<Pixels> draw(Size size, int width, int height) const {
    float scale = float(width) / size.width;
    Ref<Pixels> pixels;
    if (_edges.width > 0 && _ownSize != size) {
      pixels = SvgPicture::draw(int(std::lround(_ownSize.width * scale)), int(std::lround(_ownSize.height * scale)));
      Rect box = middle(_ownSize);
      Rect scaled{box.x * scale, box.y * scale, box.width * scale, box.height * scale};
      pixels = stretchFrame(*pixels, scaled, width, height);
    } else {
      pixels = SvgPicture::draw(width, height);
    }
    if (!_caption.empty()) drawCaption(*pixels, size);
    return pixels;
  }

  void drawCaption(Pixels& pixels, Size size) const {
    std::u32string letters = utf8Letters(_caption);
    Ref<Font> font = Font::get("primary");
    float width = 0;
    for (char32_t letter : letters) width += font->getAdvance(letter);
    // The advances count for a font size of 1, so dividing by their sum gives the size that fills
    // 84% of the width. With 200 by 50 points and a sum of 10, that is 16.8, below the 31 that the
    // height allows. The 0.1 avoids a division by 0.
    float fontSize = std::min(_isNote ? 12 : size.height * 0.62f, size.width * 0.84f / std::max(width, 0.1f));
    Ref<TextImage> text = TextImage::get(letters, font, fontSize, _look, pixels.width() / size.width);
    const Pixels& drawn = *text->getPicture().getPixels();
    int left = (pixels.width() - drawn.width()) / 2, top = (pixels.height() - drawn.height()) / 2;
    if (_isNote) left = std::min(left, 14), top = std::min(top, 5);
    paintOver(pixels, drawn, left, top);
  }

  Size _ownSize, _edges;
  std::string _caption;
  TextLook _look;
  bool _isNote;  // the caption is small and stands in the corner
};

StandIns::CaptionSource& captionSource() {
  static StandIns::CaptionSource source = nullptr;
  return source;
}

TextLook captionLook(Color tint) {
  TextLook look;
  look.gradient = {Color::hex(0xffffff), shade(tint, 0.55f)};
  look.outline = {shade(tint, -0.7f), 2};
  return look;
}

}  // namespace

namespace StandIns {

Ref<Picture> draw(std::string_view name) {
  const Rule& rule = findRule(name);
  Color tint = tintFor(rule, name);
  std::string drawing = chooseDrawing(rule.drawing, name);
  std::optional<std::string> svg;
  // A rule without a drawing, or with one that makeArt can't give, ends in the plain tile, still
  // with the rule's size, edges and caption.
  if (!drawing.empty()) svg = makeArt(drawing, rule.view, {tint, std::string(name)});
  return make<StandInPicture>(name, svg.value_or(std::string(kPlainTile)), rule.size, rule.edges,
                              captionSource() ? captionSource()(rule.text) : rule.text, captionLook(tint));
}

// Pictures ask the source once, when they are made, so this doesn't change existing captions. A
// null source brings back the table's text.
void setCaptionSource(CaptionSource source) { captionSource() = source; }

bool hasOwnLine(std::string_view name) {
  const std::string& pattern = findRule(name).pattern;
  return pattern != "*" && !pattern.ends_with("/*") && !pattern.ends_with("scene_*") && !pattern.ends_with("bg_*");
}

Ref<Picture> drawNamedBox(std::string_view name) {
  const Rule& rule = findRule(name);
  TextLook look;
  look.outline = {Color::hex(0x101830), 1};
  std::string_view file = name.substr(name.rfind('/') + 1);
  // Edges of 20 hold the tile's round corners, which end 14 from the border, so stretching leaves
  // them in shape.
  return make<StandInPicture>(name, std::string(kPlainTile), rule.size, Size{20, 20}, std::string(file), look, true);
}

}  // namespace StandIns
