#pragma once

#include <optional>

#include "engine/nodes/Node.h"

class NumberFont;
class TextLayout;

enum class TextAlign { kLeft, kCenter, kRight };
enum class TextVerticalAlign { kTop, kMiddle, kBottom };

// How letters are drawn. A gradient runs down from `top` to `bottom`, and replaces the plain colour.
struct TextLook {
  struct Gradient {
    Color top, bottom;
    float topRatio = 0.3f, bottomRatio = 0.7f;
    friend bool operator==(const Gradient&, const Gradient&) = default;
  };
  struct Outline {
    Color color;
    float width = 1;
    friend bool operator==(const Outline&, const Outline&) = default;
  };
  struct Shadow {
    Color color;
    Vec2 offset;
    float blur = 0;
    friend bool operator==(const Shadow&, const Shadow&) = default;
  };

  Color color;
  std::optional<Gradient> gradient;
  std::optional<Outline> outline;
  std::optional<Shadow> shadow;
  friend bool operator==(const TextLook&, const TextLook&) = default;
};

// A label. Its measured size is right as soon as the text is set, before any drawing.
class Text : public Node {
 public:
  Text();
  explicit Text(std::string_view text, float fontSize = 20);
  ~Text() override;

  void setString(std::string_view text);
  const std::string& getString() const { return _text; }
  // "content", "primary", "secondary", or a font file; a missing file falls back to a bundled font.
  void setFont(std::string_view font);
  const std::string& getFont() const { return _font; }
  void setFontSize(float points);
  float getFontSize() const { return _fontSize; }
  // The letters' colour; `setColor` tints the node over it.
  void setTextColor(Color color);
  void setLook(const TextLook& look);
  const TextLook& getLook() const { return _look; }
  // Wraps inside this width; 0 in one direction leaves it free, no area means the natural size.
  void setTextArea(Size area);
  // The same as a text area.
  void setContentSize(Size size) override { setTextArea(size); }
  void setAlign(TextAlign align, TextVerticalAlign vertical = TextVerticalAlign::kTop);
  void setLineSpacing(float points);
  int getLineCount() const;
  // A label whose size is the layout's: the text shrinks to fit instead of running over.
  void setShrinkToFit(bool shrink);

 protected:
  void draw(Painter& painter) override;
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;
  // Gives the node its size; called after every change.
  virtual void measure();

 private:
  Ref<TextLayout> makeLayout(float fontSize, Size area) const;
  std::string _text, _font = "content";
  float _fontSize = 20, _lineSpacing = 0;
  TextLook _look;
  Size _area;
  TextAlign _align = TextAlign::kLeft;
  TextVerticalAlign _vertical = TextVerticalAlign::kTop;
  bool _shrink = false;
  Ref<TextLayout> _layout;
};

// Digits from a number font ("asset/font/number_rank.fnt"). Without its file: golden letters of the text font.
class NumberText : public Text {
 public:
  NumberText();
  explicit NumberText(std::string_view text, std::string_view numberFont, float fontSize = 30);
  ~NumberText() override;
  void setNumberFont(std::string_view numberFont);

 protected:
  void draw(Painter& painter) override;
  void measure() override;
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;

 private:
  Ref<const NumberFont> _numberFont;
};

// Fonts of the current language, by style name ("content", "primary", "secondary"). What is on the screen
// keeps its fonts.
void setFontFile(std::string_view style, std::string_view file);
// Chinese characters are written a little differently in each language: "ZH_CN", "ZH_TW" or "JA".
void setTextLanguage(std::string_view language);
