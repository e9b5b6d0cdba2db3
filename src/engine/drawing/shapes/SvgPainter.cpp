#include "engine/drawing/shapes/SvgPainter.h"

#include <cmath>
#include <map>

#include "engine/drawing/shapes/ShapeFiller.h"
#include "engine/drawing/shapes/Stroke.h"
#include "engine/drawing/shapes/SvgNotation.h"

namespace {

using SvgNotation::readNumber;
using SvgNotation::Unknown;

// The style that a group hands down to its shapes. As in SDL_image, an opacity replaces that of the group around it.
struct SvgStyle {
  Affine toPixels;
  std::string_view fill = "#000", stroke = "none", dashes;
  float opacity = 1, fillOpacity = 1, strokeOpacity = 1, strokeWidth = 1;
  Stroke::Cap cap = Stroke::Cap::kButt;
  Stroke::Join join = Stroke::Join::kMiter;
  bool isShown = true;
};

template <class Choice>
Choice readChoice(std::string_view word, std::initializer_list<std::string_view> words) {
  const auto found = std::ranges::find(words, word);
  if (found == words.end()) throw Unknown();
  return Choice(found - words.begin());
}

void readStrokeStyle(SvgStyle& style, std::string_view name, std::string_view value) {
  if (name == "stroke")
    style.stroke = value;
  else if (name == "stroke-width")
    style.strokeWidth = readNumber(value);
  else if (name == "stroke-opacity")
    style.strokeOpacity = readNumber(value);
  else if (name == "stroke-linejoin")
    style.join = readChoice<Stroke::Join>(value, {"miter", "round", "bevel"});
  else if (name == "stroke-linecap")
    style.cap = readChoice<Stroke::Cap>(value, {"butt", "round", "square"});
  else if (name == "stroke-dasharray")
    style.dashes = value;
  else
    throw Unknown();
}

SvgStyle readStyle(pugi::xml_node node, SvgStyle style) {
  for (pugi::xml_attribute attribute = node.first_attribute(); attribute; attribute = attribute.next_attribute()) {
    const std::string_view name = attribute.name();
    if (name == "fill")
      style.fill = attribute.value();
    else if (name.starts_with("stroke"))
      readStrokeStyle(style, name, attribute.value());
    else if (name == "opacity")
      style.opacity = readNumber(attribute.value());
    else if (name == "fill-opacity")
      style.fillOpacity = readNumber(attribute.value());
    else if (name == "transform")
      style.toPixels = style.toPixels * SvgNotation::readTransform(attribute.value());
    else if (name == "display")
      style.isShown = attribute.value() != std::string_view("none");
    else if (name == "style" || name == "fill-rule")
      throw Unknown();
  }
  return style;
}

float readLength(pugi::xml_node node, const char* name, float otherwise = 0) {
  const pugi::xml_attribute attribute = node.attribute(name);
  return attribute ? readNumber(attribute.value()) : otherwise;
}

void drawSvgShape(Pen pen, pugi::xml_node shape, std::string_view kind) {
  const auto read = [shape](const char* x, const char* y) { return Vec2{readLength(shape, x), readLength(shape, y)}; };
  if (kind == "path") return SvgNotation::drawPath(pen, shape.attribute("d").value());
  if (kind == "ellipse") return pen.drawEllipse(read("cx", "cy"), read("rx", "ry"));
  if (kind == "circle") return pen.drawEllipse(read("cx", "cy"), read("r", "r"));
  if (kind == "rect") {
    const Vec2 corner = read("x", "y"), size = read("width", "height");
    const float radius = readLength(shape, "rx", readLength(shape, "ry"));
    return pen.drawBox({corner.x, corner.y, size.x, size.y}, {radius, readLength(shape, "ry", radius)});
  }
  if (kind != "polygon") throw Unknown();
  SvgNotation::Numbers points(shape.attribute("points").value());
  for (pen.moveTo(points.nextPair()); points.hasMore();) pen.lineTo(points.nextPair());
  pen.close();
}

std::vector<Paint::Stop> readStops(pugi::xml_node gradient) {
  std::vector<Paint::Stop> stops;
  for (pugi::xml_node stop : gradient.children("stop")) {
    Color color = SvgNotation::readColor(stop.attribute("stop-color").value());
    color.a *= readLength(stop, "stop-opacity", 1);
    const std::optional<float> share = SvgNotation::readShare(stop.attribute("offset").value());
    stops.push_back({share ? *share : readLength(stop, "offset"), color});
  }
  if (stops.empty()) throw Unknown();
  return stops;
}

bool isLaidOutInView(pugi::xml_node gradient) {
  return gradient.attribute("gradientUnits").value() == std::string_view("userSpaceOnUse");
}

// `box` is the area on which the gradient's shares are based. As in SDL_image, a round gradient stays round in a long
// shape.
Paint makeGradient(pugi::xml_node gradient, const Rect& box, const Affine& toPixels, float opacity) {
  for (const char* name : {"gradientTransform", "spreadMethod"})
    if (gradient.attribute(name)) throw Unknown();
  const auto read = [gradient](const char* name, const char* otherwise, float start, float length) {
    const std::string_view text = gradient.attribute(name).as_string(otherwise);
    const std::optional<float> share = SvgNotation::readShare(text);
    if (share) return start + *share * length;
    return isLaidOutInView(gradient) ? readNumber(text) : start + readNumber(text) * length;
  };
  if (gradient.name() == std::string_view("radialGradient")) {
    const float radius = read("r", "50%", 0, std::sqrt((box.width * box.width + box.height * box.height) / 2));
    const Affine fromRun{
        radius, 0, 0, radius, read("cx", "50%", box.x, box.width), read("cy", "50%", box.y, box.height)};
    return {Paint::Run::kRound, (toPixels * fromRun).inverse(), readStops(gradient), opacity};
  }
  const Vec2 from{read("x1", "0%", box.x, box.width), read("y1", "0%", box.y, box.height)};
  const Vec2 way = Vec2{read("x2", "100%", box.x, box.width), read("y2", "0%", box.y, box.height)} - from;
  const Affine fromRun{way.x, way.y, -way.y, way.x, from.x, from.y};
  return {Paint::Run::kStraight, (toPixels * fromRun).inverse(), readStops(gradient), opacity};
}

// Paints the shapes of a drawing. They are laid out at one scale and squeezed as they are filled, so that lines are
// stretched with the rest.
class SvgPainter {
 public:
  SvgPainter(Pixels& target, const Rect& view)
      : _view(view),
        _scale(std::max(target.width() / view.width, target.height() / view.height)),
        _squeeze{target.width() / view.width / _scale, target.height() / view.height / _scale},
        _filler(target, _squeeze) {}

  void paint(pugi::xml_node root) {
    collectGradients(root, 0);
    paintChildren(root, readStyle(root, {{_scale, 0, 0, _scale, -_view.x * _scale, -_view.y * _scale}}));
  }

 private:
  void collectGradients(pugi::xml_node parent, int depth) {
    constexpr int kDeepest = 100;
    if (depth > kDeepest) throw Unknown();
    for (pugi::xml_node node = parent.first_child(); node; node = node.next_sibling()) {
      if (!node.first_child()) continue;
      if (std::string_view(node.name()).ends_with("Gradient"))
        _gradients[node.attribute("id").value()] = node;
      else
        collectGradients(node, depth + 1);
    }
  }

  void paintChildren(pugi::xml_node parent, const SvgStyle& inherited) {
    for (pugi::xml_node node = parent.first_child(); node; node = node.next_sibling()) {
      const std::string_view kind = node.name();
      if (node.type() != pugi::node_element || kind == "defs" || kind.ends_with("Gradient")) continue;
      const SvgStyle style = readStyle(node, inherited);
      if (!style.isShown) continue;
      kind == "g" ? paintChildren(node, style) : paintShape(node, kind, style);
    }
  }

  void paintShape(pugi::xml_node shape, std::string_view kind, const SvgStyle& style) {
    _shape.clear();
    drawSvgShape(Pen(_shape, style.toPixels), shape, kind);
    if (style.fill != "none") fill(_shape, style.fill, style.fillOpacity, style);
    if (style.stroke == "none" || style.strokeWidth <= 0) return;
    _line.clear();
    addStroke(_line, _shape, makeStroke(style));
    fill(_line, style.stroke, style.strokeOpacity, style);
  }

  static Stroke makeStroke(const SvgStyle& style) {
    const Affine& way = style.toPixels;
    const float scale = (std::sqrt(way.a * way.a + way.c * way.c) + std::sqrt(way.b * way.b + way.d * way.d)) / 2;
    Stroke stroke{style.strokeWidth * scale, style.cap, style.join};
    for (SvgNotation::Numbers dashes(style.dashes); dashes.hasMore();)
      stroke.dashes.push_back(std::abs(dashes.next()) * scale);
    return stroke;
  }

  void fill(const Outline& outline, std::string_view paint, float opacity, const SvgStyle& style) {
    constexpr std::string_view kLink = "url(#";
    const PixelBox box = _filler.findBox(outline);
    if (box.isEmpty()) return;
    if (!paint.starts_with(kLink)) {
      Color color = SvgNotation::readColor(paint);
      color.a *= opacity * style.opacity;
      return _filler.fill(outline, box, Paint(color));
    }
    const auto found = _gradients.find(paint.substr(kLink.size(), paint.size() - kLink.size() - 1));
    if (found == _gradients.end()) return;
    const Rect around = isLaidOutInView(found->second) ? _view : _shape.getBox(style.toPixels.inverse());
    _filler.fill(
        outline, box,
        makeGradient(found->second, around, Affine{_squeeze.x, 0, 0, _squeeze.y} * style.toPixels, style.opacity));
  }

  Rect _view;
  float _scale;
  Vec2 _squeeze;
  ShapeFiller _filler;
  std::map<std::string_view, pugi::xml_node> _gradients;
  Outline _shape, _line;
};

Rect readView(pugi::xml_node root) {
  const pugi::xml_attribute written = root.attribute("viewBox");
  if (!written) return {0, 0, readLength(root, "width"), readLength(root, "height")};
  SvgNotation::Numbers numbers(written.value());
  return {numbers.next(), numbers.next(), numbers.next(), numbers.next()};
}

}  // namespace

Ref<Pixels> paintSvg(pugi::xml_node root, int width, int height) try {
  const Rect view = readView(root);
  if (!(view.width > 0 && view.height > 0) || root.attribute("preserveAspectRatio")) return nullptr;
  auto pixels = make<Pixels>(width, height);
  SvgPainter(*pixels, view).paint(root);
  return pixels;
} catch (Unknown) {
  return nullptr;
}
