/*
 * Turns keys into the texts that boxes show, and holds the helpers they share for typing, layouts,
 * taps and heads. A key goes through find() first; get() then fills the placeholders of the plain
 * text, while fill() makes markup of it and lays it out on a label. Typing is an action on the
 * label under one tag, so startTyping(), isTyping() and finishTyping() need no state of their own.
 */
#include "story/boxes/StoryTexts.h"

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/text/Strings.h"
#include "qel/base/text/Translation.h"
#include "story/script/StoryScript.h"

namespace story {
namespace {

constexpr std::string_view kPlayerSpeaker = "FT_Player_Name";
constexpr float kDesignWidth = 1136, kLineSpacing = 4;

// Escapes the values of placeholders. Players may have typed them, and their markup must stay plain text.
Value escapeEach(const Value& parameters) {
  Value escaped = Value::map();
  for (const auto& [name, value] : parameters.entries()) escaped.set(name, GameStyle::escapeMarkup(value.asText()));
  return escaped;
}

}  // namespace

bool StoryTexts::has(std::string_view key) const {
  return key.starts_with(kLiteralMark) || key == kPlayerSpeaker || _words.has(key) || Strings::has(key);
}

// A marked literal only loses its first character. Otherwise the game's table wins over the
// story's words, and a text found only in the words is also reported as missing a translation. An
// unknown key comes back unchanged.
std::string StoryTexts::find(std::string_view key) const {
  if (key.empty()) return {};
  if (key.starts_with(kLiteralMark)) return std::string(key.substr(1));
  if (Strings::has(key)) return Strings::get(key);
  if (!_words.has(key)) return std::string(key);
  Translation::reportMissing(key);
  return _words[key].asText();
}

std::string StoryTexts::get(std::string_view key) const { return TextTemplate(find(key)).stringify(_parameters); }

std::string StoryTexts::getSpeaker(std::string_view key) const {
  return key == kPlayerSpeaker ? _parameters["playerName"].asText() : find(key);
}

void StoryTexts::fill(RichText& label, std::string_view key, const TextBox& box) const {
  const auto show = [&](const std::string& text) {
    // The text becomes markup before its placeholders are filled, and the values are escaped, so
    // only the text itself can bring in tags.
    std::string markup =
        TextTemplate(GameStyle::toMarkup(text, box.fontSize, box.color)).stringify(escapeEach(_parameters));
    if (box.hasOutline) markup = "<outline color='#16203c' size='2'>" + markup + "</outline>";
    return label.setString(markup);
  };
  const std::string text = find(key);
  // If the label doesn't accept the markup, the text is shown again with its tags escaped.
  if (!show(text)) show(GameStyle::escapeMarkup(text));
  label.setLineSpacing(kLineSpacing);
  label.setShownCharacters(-1);
  label.renderContent(box.width);
}

Value toLines(const Value& content) { return content.isText() ? Value::list({content}) : content; }

float startTyping(RichText& label, float interval, Callback<void()> then, float pause) {
  label.stopActionByTag(kTypingTag);
  label.setShownCharacters(0);
  const Ref<Action> typing = act::sequence(
      {TypeWriterAction(interval, label.getCharacterCount()), act::delay(pause), act::call(std::move(then))});
  return label.runAction(typing->tagWith(kTypingTag))->getDuration();
}

// The tag is on the whole sequence, so this stays true during the pause after the last letter.
bool isTyping(const RichText& label) { return label.getActionByTag(kTypingTag) != nullptr; }

void finishTyping(RichText& label) {
  // Stopping the action drops its `then`, so the caller must do itself what `then` would have
  // done.
  label.stopActionByTag(kTypingTag);
  label.setShownCharacters(-1);
}

Ref<Node> loadBox(std::string_view name) {
  Ref<Node> box = Layouts::load("asset/ui/story/" + std::string(name));
  Stage::fillWindow(*box);
  for (const char* layer : {"touch_layer", "mask_layer"})
    if (Node* node = box->findDescendant(layer)) Stage::fillWindow(*node);
  // `known` holds the width of the last call, and "main" moves by half the change. From 1136 to
  // 1336 it moves right by 100, and back at 1136 it moves left by 100.
  const auto widen = [box = box.get(), known = kDesignWidth]() mutable {
    const float width = Stage::getWindowSize().width, old = std::exchange(known, width);
    if (Node* band = box->child("band")) band->setContentSize({width, band->getHeight()});
    if (Node* main = box->child("main")) main->setPosition(main->getPosition() + Vec2{(width - old) / 2, 0});
  };
  // The wrapped copy runs once before it is passed on, so it already knows the current width.
  // Passing `widen` itself would start from the design width again and shift "main" twice.
  const Callback<void()> fit(widen);
  fit();
  Stage::followShape(*box, fit);
  return box;
}

void onTap(Node& node, Callback<void()> handler) {
  node.setTouchEnabled(true);
  node.addTouchEventListener([handler = std::move(handler)](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) handler();
  });
}

void showHead(Node& image, std::string_view modelId) {
  const std::string path = modelId.empty() ? "" : RoleFactory::createRolePicPath(modelId, RolePicType::kHead);
  image.setVisible(!path.empty());
  if (!path.empty()) static_cast<Image&>(image).setPicture(path);
}

}  // namespace story
