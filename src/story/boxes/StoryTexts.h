#pragma once

#include "engine/nodes/RichText.h"

// Words as the boxes of a story show them.
namespace story {

// How words are set in one place, and how many of them fit there.
struct TextBox {
  float fontSize, width;
  int mostLines;
  Color color;
  bool hasOutline = false;
};
inline constexpr Color kInk = Color::hex(0x232e3f);
inline constexpr TextBox kDialogueBox{26, 836, 3, {}};
inline constexpr TextBox kSimpleBox{24, 610, 3, kInk};
inline constexpr TextBox kBattleBox{24, 450, 3, kInk};
inline constexpr TextBox kPhoneBox{19, 228, 6, kInk};
inline constexpr TextBox kPhoneTipBox{19, 232, 3, {}};
inline constexpr TextBox kQuestionBox{23, 650, 2, kInk};
inline constexpr TextBox kOptionBox{23, 520, 1, {}, true};
inline constexpr TextBox kCaptionBox{28, 900, 4, {}, true};
inline constexpr TextBox kGuideBox{22, 270, 4, kInk};

// Finds the words of a key: in the text table, else in the story, else the key stands for itself.
class StoryTexts {
 public:
  // {`words`, `translateMap`}; both may be missing.
  explicit StoryTexts(const Value& data) : _words(data["words"]), _parameters(data["translateMap"]) {}

  bool has(std::string_view key) const;
  // With its placeholders filled.
  std::string get(std::string_view key) const;
  // Names have no placeholders; that of the player is his nickname.
  std::string getSpeaker(std::string_view key) const;
  void fill(RichText& label, std::string_view key, const TextBox& box) const;

 private:
  std::string find(std::string_view key) const;

  Value _words, _parameters;
};

// `content` as a list: one key is a list of one.
Value toLines(const Value& content);

inline constexpr float kSecondsPerCharacter = 0.03f;
inline constexpr int kTypingTag = 65536;
// From no character to all; then, after the pause, `then` is called. Gives how long that takes.
float startTyping(RichText& label, float interval, Callback<void()> then = {}, float pause = 0);
bool isTyping(const RichText& label);
void finishTyping(RichText& label);

// The layout "asset/ui/story/NAME", fitted to the window: its "touch_layer", "mask_layer" and "band" span it, and
// "main" keeps its place from the middle of the lower edge.
Ref<Node> loadBox(std::string_view name);
void onTap(Node& node, Callback<void()> handler);
// Hides the image when the model has no head.
void showHead(Node& image, std::string_view modelId);

}  // namespace story
