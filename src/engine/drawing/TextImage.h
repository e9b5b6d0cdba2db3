#pragma once

#include <string>

#include "engine/drawing/Fonts.h"
#include "engine/drawing/PixelPicture.h"
#include "engine/nodes/Text.h"

// A piece of one line with all its looks, drawn once at its size on the screen and then copied.
class TextImage : public Object {
 public:
  // Shared by all who ask for the same; null when there is nothing to see.
  static Ref<TextImage> get(const std::u32string& letters, const Ref<Font>& font, float fontSize, const TextLook& look,
                            float pixelsPerPoint);
  // Drops those that nobody holds.
  static void dropIdle();

  TextImage(const Ref<PixelPicture>& picture, Vec2 offset, float pixelsPerPoint)
      : _picture(picture), _offset(offset), _pixelsPerPoint(pixelsPerPoint) {}

  // Where it goes, for a piece that begins at this point of the base line.
  Rect placeAt(Vec2 pen) const;
  const PixelPicture& getPicture() const { return *_picture; }
  float getPixelsPerPoint() const { return _pixelsPerPoint; }

 private:
  Ref<PixelPicture> _picture;
  Vec2 _offset;  // from the pen to the lower left corner
  float _pixelsPerPoint;
};
