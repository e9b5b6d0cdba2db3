/*
 * Builds rich text by putting every string inside one outer font element that carries face, size
 * and colour. Text with a font element of its own goes in unchanged, other text is escaped first.
 */
#include "qel/assets/style/Markup.h"

#include "engine/nodes/RichText.h"
#include "foundation/Format.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/style/Fonts.h"

namespace GameStyle {
namespace {

std::string wrap(std::string_view markup, float fontSize, Color color) {
  return StringFormat("<font face='{}' size='{}' color='{}'>{}</font>", DEFAULT_TTF_FONT, fontSize,
                      c3bToHtmlColor(color), markup);
}

}  // namespace

bool isMarkup(std::string_view text) { return text.find("<font") != std::string_view::npos; }

std::string escapeMarkup(std::string_view text) {
  std::string escaped;
  escaped.reserve(text.size());
  // One pass over the input, so the ampersands of the replacements aren't escaped again. Text that
  // is already escaped is, though: "&lt;" becomes "&amp;lt;".
  for (char c : text) {
    switch (c) {
      case '<': escaped += "&lt;"; break;
      case '>': escaped += "&gt;"; break;
      case '&': escaped += "&amp;"; break;
      case '"': escaped += "&quot;"; break;
      case '\'': escaped += "&apos;"; break;
      default: escaped += c;
    }
  }
  return escaped;
}

std::string toMarkup(std::string_view text, float fontSize, Color color) {
  return wrap(isMarkup(text) ? std::string(text) : escapeMarkup(text), fontSize, color);
}

Ref<RichText> createRichText(std::string_view text, float width, float fontSize, Color color) {
  auto label = make<RichText>();
  // The second try escapes the text's own tags too, so they show as ordinary characters.
  if (!label->setString(toMarkup(text, fontSize, color))) label->setString(wrap(escapeMarkup(text), fontSize, color));
  label->renderContent(width);
  return label;
}

}  // namespace GameStyle
