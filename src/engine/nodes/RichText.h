#pragma once

#include "engine/nodes/Text.h"

// Text with markup: <font face='..' size='20' color='#rrggbb'>, <outline color='..' size='1'>, <br/>,
// <link url='..'>, <img src='..' width='..' height='..'/>. Outside any element: content font, 20, white.
class RichText : public Node {
 public:
  RichText();
  ~RichText() override;
  // Nothing when the markup is broken.
  static Ref<RichText> create(std::string_view markup);

  // False and unchanged when the markup is broken.
  bool setString(std::string_view markup);
  const std::string& getString() const { return _markup; }
  // What the player reads.
  std::string getPlainText() const;
  // Width 0: natural size on one line. Height 0: free. The size is known afterwards; later texts keep the frame.
  void renderContent(float width = 0, float height = 0);
  void setLineSpacing(float points);
  void setAlign(TextAlign align);
  int getLineCount() const;
  // A line of Chinese or Japanese ends where there is no mark.
  bool splitsPhrase() const;
  int getCharacterCount() const;
  // Shows the first n characters without moving the lines; -1 shows all.
  void setShownCharacters(int count);
  int getShownCharacters() const { return _shownCharacters; }
  void setLinkHandler(Callback<void(const std::string& url)> handler);

 protected:
  void draw(Painter& painter) override;
  bool onTouch(TouchEventType type) override;
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;

 private:
  std::string _markup;
  float _width = 0, _height = 0, _lineSpacing = 0;
  TextAlign _align = TextAlign::kLeft;
  int _shownCharacters = -1;
  Callback<void(const std::string&)> _linkHandler;
  Ref<TextLayout> _layout;
};
