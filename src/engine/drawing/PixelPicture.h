#pragma once

#include <cstdint>
#include <vector>

#include "engine/drawing/Picture.h"
#include "engine/drawing/Pixels.h"

// Returns the picture in another size. It is cut into nine pieces, and those in the middle are stretched. `middle` is
// x, y, width and height from the top left.
Ref<Pixels> stretchFrame(const Pixels& source, const Rect& middle, int width, int height);

// A picture with its pixels. It may be shown in another form: scaled, mirrored, or stretched as a frame. A form that is
// drawn time and again is made once and then copied.
class PixelPicture : public Picture {
 public:
  // For a picture from a file: each pixel is a point.
  PixelPicture(std::string_view name, const Ref<Pixels>& pixels);
  // For a picture whose pixels are smaller or larger than points: all of them together take `size` points.
  PixelPicture(std::string_view name, const Ref<Pixels>& pixels, Size size);
  ~PixelPicture() override;

  virtual const Ref<Pixels>& getPixels() const { return _pixels; }
  // Returns the box of all pixels, also for a drawing whose pixels haven't been made yet.
  virtual PixelBox getPixelBox() const { return {0, 0, _pixels->width(), _pixels->height()}; }
  virtual bool hasPixels() const { return true; }
  // Returns what can be shown at once: all pixels, or a coarse copy while a large drawing is still being made.
  virtual Ref<Pixels> getDraft() const { return getPixels(); }
  // Lets the picture loader's thread make what is still missing.
  virtual void prepare() const {}

  struct Form {
    PixelBox part;                // in the picture's pixels
    float width = 0, height = 0;  // in screen pixels
    bool flipX = false, flipY = false;
    friend bool operator==(const Form&, const Form&) = default;
  };
  // Returns the picture in that form, or null if the form is new or still being made. A form that changes every frame
  // isn't worth making. The first form of a drawing that has no pixels yet is made at once, though.
  Ref<Pixels> findForm(const Form& form) const;
  // Returns a frame of `size` points. Its middle `cap` (x, y, width, height from the top left) is stretched.
  Ref<PixelPicture> findFrame(const Rect& cap, Size size, float pixelsPerPoint) const;

  // True if a nine-slice frame of this picture is nothing but its own pixels, stretched. False if it also has a
  // caption, for example.
  virtual bool isStretchable() const { return true; }

  // While an object of this kind exists, the screen is drawn with finished pictures only, and waits for those that are
  // still being made.
  struct Patience {
    Patience() { ++isWaiting; }
    ~Patience() { --isWaiting; }
  };

  // Called before each drawn frame. Drops what wasn't used lately if it takes too much memory, and every 256 frames.
  static void beginFrame();
  // Drops the forms and frames that weren't drawn lately.
  static void dropAllUnused();

 protected:
  static inline int isWaiting = 0;
  // Returns false while the form is being made in the background.
  virtual bool isReady(const Form&) const { return true; }
  virtual Ref<Pixels> makeForm(const Form& form) const;
  virtual Ref<Pixels> makeFrame(const Rect& cap, Size size, float pixelsPerPoint) const;

 private:
  struct CachedForm {
    Form form;
    uint32_t lastFrame;
    Ref<Pixels> pixels;
  };
  struct CachedFrame {
    Rect cap;
    Size size;
    float pixelsPerPoint;
    uint32_t lastFrame;
    Ref<PixelPicture> picture;
  };
  CachedForm& formEntry(const Form& form) const;
  void dropUnused(uint32_t framesAgo) const;

  Ref<Pixels> _pixels;
  mutable std::vector<CachedForm> _forms;
  mutable std::vector<CachedFrame> _frames;
};
