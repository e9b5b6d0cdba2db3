#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/drawing/Picture.h"

class Painter;

// A font of painted digits and signs: a text file (".fnt") that says where each one lies in a picture.
class NumberFont : public Object {
 public:
  // Nothing when there is no such file, or when it can't be read.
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
