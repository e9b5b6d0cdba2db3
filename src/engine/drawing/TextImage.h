#pragma once

#include <string>

#include "engine/drawing/Fonts.h"
#include "engine/drawing/PixelPicture.h"
#include "engine/nodes/Text.h"

// A piece of a line of text with all its looks, drawn once in its size on the screen and then copied.
class TextImage : public Object {
 public:
  // Returns the image of these letters. All who ask for the same one share it.
  static Ref<TextImage> get(const std::u32string& letters, const Ref<Font>& font, float fontSize, const TextLook& look,
                            float pixelsPerPoint);
  // Drops the images that nobody uses.
  static void dropIdle();

  TextImage(const Ref<PixelPicture>& picture, Vec2 offset, float pixelsPerPoint)
      : _picture(picture), _offset(offset), _pixelsPerPoint(pixelsPerPoint) {}

  // Returns the box in which to draw the image, for letters that begin at `pen` on the base line.
  Rect placeAt(Vec2 pen) const;
  const PixelPicture& getPicture() const { return *_picture; }
  float getPixelsPerPoint() const { return _pixelsPerPoint; }

 private:
  Ref<PixelPicture> _picture;
  Vec2 _offset;  // from the pen to the lower left corner
  float _pixelsPerPoint;
};
