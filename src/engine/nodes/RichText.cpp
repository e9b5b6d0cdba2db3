#include "engine/nodes/RichText.h"

#include <cstdlib>
#include <pugixml.hpp>

#include "engine/drawing/Picture.h"
#include "engine/drawing/TextLayout.h"
#include "engine/files/XmlFile.h"

namespace {

// Reads the markup into spans; each element changes the look for what lies inside it.
class MarkupReader {
 public:
  bool read(std::string_view markup) {
    std::string document = "<text>" + std::string(markup) + "</text>";
    unsigned options = pugi::parse_default | pugi::parse_ws_pcdata;
    pugi::xml_document parsed;
    if (!parsed.load_buffer(document.data(), document.size(), options, pugi::encoding_utf8)) return false;
    // The markup has closed the "<text>" around it, and goes on behind it.
    if (parsed.first_child() != parsed.last_child()) return false;
    return readInside(parsed.first_child(), TextSpan());
  }

  std::vector<TextSpan> takeSpans() { return std::move(_spans); }

 private:
  bool readInside(pugi::xml_node element, const TextSpan& around) {
    for (pugi::xml_node node : element) {
      if (node.type() == pugi::node_pcdata) {
        _spans.push_back(around);
        _spans.back().text = node.value();
      } else if (node.type() == pugi::node_element && !readElement(node, around)) {
        return false;
      }
    }
    return true;
  }

  bool readElement(pugi::xml_node node, const TextSpan& around) {
    std::string_view name = node.name();
    TextSpan span = around;
    if (name == "br") {
      span.text = "\n";
      _spans.push_back(span);
      return true;
    }
    if (name == "img") {
      span.picture = Pictures::get(node.attribute("src").value());
      if (!span.picture) return true;
      Size size = span.picture->getSize();
      span.pictureSize = {node.attribute("width").as_float(size.width), node.attribute("height").as_float(size.height)};
      _spans.push_back(span);
      return true;
    }
    if (name == "font") {
      if (pugi::xml_attribute face = node.attribute("face")) span.font = face.value();
      span.fontSize = node.attribute("size").as_float(span.fontSize);
      if (!readColor(node, span.look.color)) return false;
    } else if (name == "outline") {
      TextLook::Outline outline{Color::hex(0), node.attribute("size").as_float(1)};
      if (!readColor(node, outline.color)) return false;
      span.look.outline = outline;
    } else if (name == "link") {
      span.link = node.attribute("url").value();
    } else {
      return false;
    }
    return readInside(node, span);
  }

  static bool readColor(pugi::xml_node node, Color& color) {
    pugi::xml_attribute text = node.attribute("color");
    if (!text) return true;
    std::optional<Color> parsed = parseColor(text.value());
    if (parsed) color = *parsed;
    return parsed.has_value();
  }

  std::vector<TextSpan> _spans;
};

}  // namespace

RichText::RichText() { setAnchorPoint({0.5f, 0.5f}); }

RichText::~RichText() = default;

Ref<RichText> RichText::create(std::string_view markup) {
  auto text = make<RichText>();
  return text->setString(markup) ? text : nullptr;
}

bool RichText::setString(std::string_view markup) {
  if (!MarkupReader().read(markup)) return false;
  _markup = markup;
  renderContent(_width, _height);
  return true;
}

std::string RichText::getPlainText() const {
  MarkupReader reader;
  reader.read(_markup);
  std::string text;
  for (const TextSpan& span : reader.takeSpans()) text += span.text;
  return text;
}

void RichText::renderContent(float width, float height) {
  _width = width;
  _height = height;
  MarkupReader reader;
  reader.read(_markup);
  _layout = make<TextLayout>(reader.takeSpans(),
                             TextLayout::Frame{width, height, _align, TextVerticalAlign::kTop, _lineSpacing});
  setContentSize(_layout->getSize());
  redraw();
}

void RichText::setLineSpacing(float points) {
  _lineSpacing = points;
  renderContent(_width, _height);
}

void RichText::setAlign(TextAlign align) {
  _align = align;
  renderContent(_width, _height);
}

int RichText::getLineCount() const { return _layout ? _layout->getLineCount() : 0; }
bool RichText::splitsPhrase() const { return _layout && _layout->splitsPhrase(); }
int RichText::getCharacterCount() const { return _layout ? _layout->getCharacterCount() : 0; }

void RichText::setShownCharacters(int count) {
  if (_shownCharacters == count) return;
  _shownCharacters = count;
  redraw();
}

void RichText::setLinkHandler(Callback<void(const std::string& url)> handler) {
  _linkHandler = std::move(handler);
  setTouchEnabled(bool(_linkHandler));
}

void RichText::draw(Painter& painter) {
  if (_layout) _layout->draw(painter, _shownCharacters);
}

// Only a link takes the touch; the rest of the text lets it through.
bool RichText::onTouch(TouchEventType type) {
  if (!_linkHandler || !_layout) return Node::onTouch(type);
  Vec2 point = type == TouchEventType::kEnded ? getTouchEndPosition() : getTouchBeganPosition();
  std::string link = _layout->findLink(convertToNodeSpace(point));
  if (type == TouchEventType::kEnded && !link.empty()) _linkHandler(link);
  return !link.empty();
}

Ref<Node> RichText::createClone() const { return make<RichText>(); }

void RichText::copyTo(Node& copy) const {
  Node::copyTo(copy);
  RichText& text = static_cast<RichText&>(copy);
  text._markup = _markup;
  text._lineSpacing = _lineSpacing;
  text._align = _align;
  text._shownCharacters = _shownCharacters;
  text.renderContent(_width, _height);
}
