#include "engine/drawing/TextImage.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <unordered_map>

namespace {

// The most memory for images that no node shows any more. They are kept for a while, since lists and counters ask for
// the same texts again.
constexpr size_t kMostIdleBytes = 4 << 20;

// How much of each pixel something covers, from 0 to 255. The pen stands at (0, 0), and rows count downwards.
struct Coverage {
  PixelBox box;
  std::vector<uint8_t> pixels;

  explicit Coverage(const PixelBox& place) : box(place), pixels(size_t(place.width()) * place.height()) {}
  uint8_t* row(int y) { return pixels.data() + size_t(y - box.top) * box.width(); }
  uint8_t at(int x, int y) {
    return x < box.left || x >= box.right || y < box.top || y >= box.bottom ? 0 : row(y)[x - box.left];
  }
};

// A letter at its place in the line.
struct Placed {
  const Glyph* glyph;
  int x;  // the place of the pen
  PixelBox box() const {
    return {x + glyph->left, -glyph->top, x + glyph->left + glyph->width, -glyph->top + glyph->height};
  }
};

class Line {
 public:
  Line(const std::u32string& letters, const Font& font, float pixelSize)
      : _letters(letters), _font(font), _pixelSize(pixelSize) {}

  // Draws all letters. Where two overlap, the pixel takes the greater cover of both, so that it doesn't get darker.
  Coverage draw(float outline) const {
    PixelBox all;
    forEach(outline, [&](const Placed& letter) { all = all.unionWith(letter.box()); });
    Coverage cover(all);
    forEach(outline, [&](const Placed& letter) {
      PixelBox box = letter.box();
      for (int y = box.top; y < box.bottom; ++y) {
        const uint8_t* from = letter.glyph->cover.data() + size_t(y - box.top) * box.width();
        uint8_t* to = cover.row(y) + box.left - all.left;
        for (int x = 0; x < box.width(); ++x) to[x] = std::max(to[x], from[x]);
      }
    });
    return cover;
  }

 private:
  template <class Visit>
  void forEach(float outline, Visit visit) const {
    float pen = 0;
    for (char32_t letter : _letters) {
      int quarters = int(std::floor(pen * 4 + 0.5f));
      visit(Placed{&_font.getGlyph(letter, _pixelSize, quarters & 3, outline), quarters >> 2});
      pen += _font.getAdvance(letter) * _pixelSize;
    }
  }

  const std::u32string& _letters;
  const Font& _font;
  float _pixelSize;
};

Coverage blur(const Coverage& sharp, float radius) {
  int reach = int(std::ceil(radius));
  if (reach == 0) return sharp;
  PixelBox box{sharp.box.left - 2 * reach, sharp.box.top - 2 * reach, sharp.box.right + 2 * reach,
               sharp.box.bottom + 2 * reach};
  Coverage soft(box), between(box);
  for (int y = sharp.box.top; y < sharp.box.bottom; ++y) {
    std::copy_n(sharp.pixels.data() + size_t(y - sharp.box.top) * sharp.box.width(), sharp.box.width(),
                soft.row(y) + 2 * reach);
  }
  // Two running means over rows and columns come close to a round blur.
  int width = 2 * reach + 1;
  for (int pass = 0; pass < 2; ++pass) {
    for (int y = box.top; y < box.bottom; ++y) {
      int sum = 0;
      for (int x = box.left - reach; x < box.right; ++x) {
        sum += soft.at(x + reach, y) - soft.at(x - reach - 1, y);
        if (x >= box.left) between.row(y)[x - box.left] = uint8_t(sum / width);
      }
    }
    for (int x = box.left; x < box.right; ++x) {
      int sum = 0;
      for (int y = box.top - reach; y < box.bottom; ++y) {
        sum += between.at(x, y + reach) - between.at(x, y - reach - 1);
        if (y >= box.top) soft.row(y)[x - box.left] = uint8_t(sum / width);
      }
    }
  }
  return soft;
}

uint32_t premultiply(const Color& color) {
  auto channel = [](float value) { return uint32_t(std::clamp(value, 0.f, 255.f) + 0.5f); };
  uint32_t opaque = 0xff000000 | channel(color.r) << 16 | channel(color.g) << 8 | channel(color.b);
  return fadePixel(opaque, channel(color.a));
}

// Returns the colour of a row of the letters. `share` is 0 at their top and 1 at their bottom.
Color colorAt(const TextLook& look, float share) {
  if (!look.gradient) return look.color;
  const TextLook::Gradient& gradient = *look.gradient;
  float range = gradient.bottomRatio - gradient.topRatio;
  float mix = range == 0 ? share > gradient.topRatio : std::clamp((share - gradient.topRatio) / range, 0.f, 1.f);
  auto between = [&](float top, float bottom) { return top + (bottom - top) * mix; };
  return {between(gradient.top.r, gradient.bottom.r), between(gradient.top.g, gradient.bottom.g),
          between(gradient.top.b, gradient.bottom.b), between(gradient.top.a, gradient.bottom.a)};
}

// The heights of the letters' top and bottom over the base line, in fractions of the font size.
constexpr float kLetterTop = 0.84f, kLetterBottom = -0.1f;

void paint(Pixels& target, const PixelBox& place, Coverage& cover, Vec2 offset, const auto& colorOfRow) {
  int moveX = int(std::lround(offset.x)), moveY = int(std::lround(offset.y));
  for (int y = cover.box.top; y < cover.box.bottom; ++y) {
    uint32_t* to = target.row(y + moveY - place.top) + cover.box.left + moveX - place.left;
    paintRow(to, colorOfRow(y), cover.row(y), cover.box.width());
  }
}

PixelBox moved(const PixelBox& box, Vec2 offset) {
  int x = int(std::lround(offset.x)), y = int(std::lround(offset.y));
  return {box.left + x, box.top + y, box.right + x, box.bottom + y};
}

class TextCache {
 public:
  static TextCache& shared() {
    static TextCache& cache = *new TextCache;
    return cache;
  }

  Ref<TextImage> get(const std::u32string& letters, const Ref<Font>& font, float fontSize, const TextLook& look,
                     float pixelsPerPoint) {
    auto& [image, itsFont] = _images[makeKey(letters, *font, fontSize, look, pixelsPerPoint)];
    if (image) return image;
    image = draw(letters, *font, fontSize, look, pixelsPerPoint);
    itsFont = font;
    _bytes += image->getPicture().getPixels()->bytes();
    Ref<TextImage> result = image;
    if (_bytes > _limit) dropIdle();
    return result;
  }

  void dropIdle() {
    std::erase_if(_images, [&](const auto& entry) {
      const Ref<TextImage>& image = entry.second.image;
      if (image->getRefCount() > 1) return false;
      _bytes -= image->getPicture().getPixels()->bytes();
      return true;
    });
    // Images in use may take more than `kMostIdleBytes` alone, so they don't count against it.
    _limit = _bytes + kMostIdleBytes;
  }

 private:
  template <class T>
  static void append(std::string& key, const T& value) {
    key.append(reinterpret_cast<const char*>(&value), sizeof value);
  }

  static std::string makeKey(const std::u32string& letters, const Font& font, float fontSize, const TextLook& look,
                             float scale) {
    std::string key;
    const Font* pointer = &font;
    append(key, pointer);
    append(key, fontSize);
    append(key, scale);
    append(key, look.color);
    if (look.gradient) key += 'g', append(key, *look.gradient);
    if (look.outline) key += 'o', append(key, *look.outline);
    if (look.shadow) key += 's', append(key, *look.shadow);
    key.append(reinterpret_cast<const char*>(letters.data()), letters.size() * sizeof(char32_t));
    return key;
  }

  static Ref<TextImage> draw(const std::u32string& letters, const Font& font, float fontSize, const TextLook& look,
                             float scale) {
    float pixelSize = fontSize * scale;
    Line line(letters, font, pixelSize);
    Coverage fill = line.draw(0);
    Coverage outline = look.outline && look.outline->width > 0 ? line.draw(look.outline->width * scale) : Coverage({});
    Coverage shadow = look.shadow ? blur(look.outline ? outline : fill, look.shadow->blur * scale) : Coverage({});
    Vec2 shadowOffset = look.shadow ? Vec2{look.shadow->offset.x * scale, -look.shadow->offset.y * scale} : Vec2{};
    PixelBox place = fill.box.unionWith(outline.box).unionWith(moved(shadow.box, shadowOffset));

    auto pixels = make<Pixels>(place.width(), place.height());
    if (look.shadow)
      paint(*pixels, place, shadow, shadowOffset, [c = premultiply(look.shadow->color)](int) { return c; });
    if (look.outline) paint(*pixels, place, outline, {}, [c = premultiply(look.outline->color)](int) { return c; });
    paint(*pixels, place, fill, {}, [&](int y) {
      float height = -(y + 0.5f) / pixelSize;
      return premultiply(colorAt(look, (kLetterTop - height) / (kLetterTop - kLetterBottom)));
    });

    auto picture = make<PixelPicture>("", pixels, Size{place.width() / scale, place.height() / scale});
    return make<TextImage>(picture, Vec2{place.left / scale, -place.bottom / scale}, scale);
  }

  struct Entry {
    Ref<TextImage> image;
    Ref<Font> font;  // kept, since its address is part of the key
  };
  std::unordered_map<std::string, Entry> _images;
  size_t _bytes = 0, _limit = kMostIdleBytes;
};

}  // namespace

Ref<TextImage> TextImage::get(const std::u32string& letters, const Ref<Font>& font, float fontSize,
                              const TextLook& look, float pixelsPerPoint) {
  return TextCache::shared().get(letters, font, fontSize, look, pixelsPerPoint);
}

void TextImage::dropIdle() { TextCache::shared().dropIdle(); }

Rect TextImage::placeAt(Vec2 pen) const {
  Size size = _picture->getSize();
  return {pen.x + _offset.x, pen.y + _offset.y, size.width, size.height};
}
