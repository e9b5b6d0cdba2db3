#pragma once

#include "engine/nodes/RichText.h"

// Texts as the boxes of a story show them.
namespace story {

// How a box sets its text, and how many lines fit in.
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

// Finds the text of a key: in the game's text table, otherwise in the story. If there is none, the key itself is shown.
class StoryTexts {
 public:
  // `data` may have the story's "words", and in "translateMap" the values of placeholders.
  explicit StoryTexts(const Value& data) : _words(data["words"]), _parameters(data["translateMap"]) {}

  bool has(std::string_view key) const;
  // Returns the text with its placeholders filled.
  std::string get(std::string_view key) const;
  // Returns a speaker's name. The key "FT_Player_Name" gives the player's nickname. Names have no placeholders.
  std::string getSpeaker(std::string_view key) const;
  // Shows the text of the key on the label, set as the box says.
  void fill(RichText& label, std::string_view key, const TextBox& box) const;

 private:
  std::string find(std::string_view key) const;

  Value _words, _parameters;
};

// Returns `content` as a list, even if it is a single key.
Value toLines(const Value& content);

inline constexpr float kSecondsPerCharacter = 0.03f;
inline constexpr int kTypingTag = 65536;
// Types the text letter by letter, waits for `pause` seconds and calls `then`. Returns how many seconds that takes,
// with the pause.
float startTyping(RichText& label, float interval, Callback<void()> then = {}, float pause = 0);
bool isTyping(const RichText& label);
void finishTyping(RichText& label);

// Loads the layout "asset/ui/story/NAME" and fits it to the window: "touch_layer", "mask_layer" and "band" span the
// window, and "main" keeps its distance from the middle of the lower edge.
Ref<Node> loadBox(std::string_view name);
void onTap(Node& node, Callback<void()> handler);
// Shows the face of the character with this model. Hides the image if there is none.
void showHead(Node& image, std::string_view modelId);

}  // namespace story
