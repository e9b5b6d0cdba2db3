#include "qel/gameplay/social/chat/view/lines/ChatText.h"

#include "foundation/Format.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/social/chat/model/Chat.h"
#include "qel/rules/StringChecker.h"

namespace {

std::string fillContent(const ChatMessage& message) {
  const std::string& key = message.getContentId();
  if (!Strings::has(key)) return "…";
  const Value given = message.getParams();
  Value plain = Value::map(), escaped = Value::map();
  for (const auto& [name, value] : given.entries()) {
    // Players may have typed this parameter.
    const std::string words = StringChecker::toOneLine(value.asText());
    plain.set(name, words);
    escaped.set(name, GameStyle::escapeMarkup(words));
  }
  // The escaped parameters can't add markup. So if there is any, it belongs to the game's own text.
  const std::string filled = Strings::get(key, escaped.set("fontName", DEFAULT_TTF_FONT));
  return GameStyle::isMarkup(filled)
             ? filled
             : GameStyle::escapeMarkup(Strings::get(key, plain.set("fontName", DEFAULT_TTF_FONT)));
}

// Removes letters with a meaning in links, so that a parameter can't add parameters of its own.
std::string keepLinkLetters(std::string text) {
  std::erase_if(text, [](char letter) { return std::string_view("&?=#").find(letter) != std::string_view::npos; });
  return text;
}

}  // namespace

std::string ChatText::toMarkup(const Chat& chat, const ChatMessage& message, int emojiSize) {
  std::string markup =
      message.getContentId().empty() ? GameStyle::escapeMarkup(message.getContent()) : fillContent(message);
  const ChatEmojiPackage::Map& emojis = chat.getEmojiPackage().getEmojiMap();
  for (size_t at = markup.find('['); at != std::string::npos; at = markup.find('[', at + 1)) {
    const size_t end = markup.find(']', at);
    if (end == std::string::npos) break;
    const auto emoji = emojis.find(std::string_view(markup).substr(at, end - at + 1));
    if (emoji != emojis.end())
      markup.replace(at, end - at + 1,
                     StringFormat("<img src='{0}' width='{1}' height='{1}'/>", emoji->second->getResName(), emojiSize));
  }
  return markup;
}

const ChatEmoji* ChatText::findLoneEmoji(const Chat& chat, const ChatMessage& message) {
  const ChatEmojiPackage::Map& emojis = chat.getEmojiPackage().getEmojiMap();
  const auto emoji = emojis.find(message.getContent());
  return emoji == emojis.end() ? nullptr : emoji->second.get();
}

std::string ChatText::getLink(const ChatMessage& message) {
  std::string link = ConfigReader::getRecordById("ChatContent", message.getContentId())["URL"].asText();
  Value params = message.getParams();
  for (const auto& [name, value] : params.set("sender", message.getSenderId()).entries())
    if (const size_t at = link.find("${" + name + "}"); at != std::string::npos)
      link.replace(at, name.size() + 3, keepLinkLetters(value.asText()));
  return link;
}
