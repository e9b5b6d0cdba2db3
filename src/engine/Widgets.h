#pragma once

#include "engine/Image.h"
#include "engine/Text.h"
#include "engine/TouchLayer.h"

// A picture for each state, with a caption. Touchable. No click effect of its own.
class Button : public Image {
 public:
  Button();
  explicit Button(std::string_view normal, std::string_view pressed = {}, std::string_view disabled = {});

  void setPictures(std::string_view normal, std::string_view pressed = {}, std::string_view disabled = {});
  // The caption, made when it is first asked for; kept in the middle of the button.
  Text* getTitle();
  void setTitleText(std::string_view text);
  std::string getTitleText() const;
  void setEnabled(bool enabled) override;
  void setContentSize(Size size) override;

 protected:
  bool onTouch(TouchEventType type) override;
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;

 private:
  void showState(bool pressed);
  void placeTitle();
  std::string _normal, _pressed, _disabled;
  Text* _title = nullptr;
};

// Ticked or not; setting it by code tells nobody.
class CheckBox : public Image {
 public:
  CheckBox();
  void setPictures(std::string_view off, std::string_view on);
  void setSelected(bool selected);
  bool isSelected() const { return _selected; }
  void setChangeHandler(Callback<void(bool selected)> handler) { _changed = std::move(handler); }

 protected:
  bool onTouch(TouchEventType type) override;
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;

 private:
  std::string _off, _on;
  bool _selected = false;
  Callback<void(bool)> _changed;
};

// A bar that fills from the left or the right, stretched as a nine-slice or cut.
class Bar : public Image {
 public:
  enum class From { kLeft, kRight };
  Bar();
  void setPercent(float percent);
  float getPercent() const { return _percent; }
  void setFrom(From from);

 protected:
  void draw(Painter& painter) override;
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;

 private:
  float _percent = 100;
  From _from = From::kLeft;
};

// The player drags the knob from 0 to 100. Setting it by code tells nobody.
class Slider : public Node {
 public:
  Slider();
  void setPictures(std::string_view track, std::string_view fill, std::string_view knob);
  void setPercent(float percent);
  float getPercent() const { return _percent; }
  void setContentSize(Size size) override;
  // Called on every change by the finger, and once more when it lets go.
  void setChangeHandler(Callback<void(float percent, bool isReleased)> handler) { _changed = std::move(handler); }

 protected:
  bool onTouch(TouchEventType type) override;
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;

 private:
  void placeParts();
  Ref<Image> _track, _knob;
  Ref<Bar> _fill;
  float _percent = 0;
  Callback<void(float, bool)> _changed;
};

// One line of text that the player types, with an input method. Lengths count characters.
class TextField : public Node {
 public:
  // kReturn: the player pressed Enter. kEnded: the field lost the keyboard. kExceeded: the text was longer than allowed.
  enum class Event { kBegan, kChanged, kReturn, kEnded, kExceeded };

  TextField();
  void setString(std::string_view text);
  const std::string& getString() const { return _text; }
  void setPlaceholder(std::string_view text);
  void setMaxLength(int characters);  // 0: no limit
  int getMaxLength() const { return _maxLength; }
  void setPassword(bool isPassword);
  void setFont(std::string_view font, float size);
  void setTextColor(Color color);
  void setContentSize(Size size) override;
  void openKeyboard();
  void closeKeyboard();
  bool hasKeyboard() const;
  void setEventHandler(Callback<void(Event, TextField*)> handler) { _handler = std::move(handler); }

  // From the stage or a test, while the field has the keyboard.
  void insertText(std::string_view text);
  void deleteBackward();

 protected:
  bool onTouch(TouchEventType type) override;
  void onExit() override;
  void update(float seconds) override;
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;

 private:
  friend class KeyboardFocus;
  void showText();
  std::string _text, _placeholder;
  int _maxLength = 0;
  bool _password = false;
  float _blink = 0;
  Ref<Text> _label;
  Ref<Panel> _cursor;
  Color _textColor;
  Callback<void(Event, TextField*)> _handler;
};
