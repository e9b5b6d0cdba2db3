#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/drawing/Picture.h"

class Painter;

// A font of painted digits and signs. Its file (".fnt") is a text that says where each sign lies in a picture.
class NumberFont : public Object {
 public:
  // Returns null if there is no such file or it can't be read.
  static Ref<const NumberFont> get(std::string_view path);

  Size measure(std::string_view text, float fontSize) const;
  void draw(Painter& painter, std::string_view text, float fontSize) const;

 private:
  struct Sign {
    Rect box;  // in the picture, from its top left
    Vec2 offset;
    float advance = 0;
  };
  bool read(std::string_view path, const std::string& text);

  Ref<Picture> _picture;
  float _lineHeight = 0;
  std::unordered_map<char32_t, Sign> _signs;
};
