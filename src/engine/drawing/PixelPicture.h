#pragma once

#include <cstdint>
#include <vector>

#include "engine/drawing/Picture.h"
#include "engine/drawing/Pixels.h"

// Cuts a picture into nine pieces and stretches those in the middle (x, y, width, height from the top left).
Ref<Pixels> stretchFrame(const Pixels& source, const Rect& middle, int width, int height);

// A picture with its pixels. What is drawn scaled, mirrored or as a nine-slice frame time and again is
// made once in that form and then copied.
class PixelPicture : public Picture {
 public:
  // Of a file: a pixel is a design point.
  PixelPicture(std::string_view name, const Ref<Pixels>& pixels);
  // Finer or coarser than the design: `size` points are as many pixels as there are.
  PixelPicture(std::string_view name, const Ref<Pixels>& pixels, Size size);
  ~PixelPicture() override;

  virtual const Ref<Pixels>& getPixels() const { return _pixels; }
  // Also for a drawing whose pixels were never asked for.
  virtual PixelBox getPixelBox() const { return {0, 0, _pixels->width(), _pixels->height()}; }
  virtual bool hasPixels() const { return true; }
  // What can be shown at once: all pixels, or a coarse copy while a large drawing is still being made.
  virtual Ref<Pixels> getDraft() const { return getPixels(); }
  // The picture loader's thread makes what is still to be made.
  virtual void prepare() const {}

  struct Form {
    PixelBox part;                // of the picture's pixels
    float width = 0, height = 0;  // on the screen
    bool flipX = false, flipY = false;
    friend bool operator==(const Form&, const Form&) = default;
  };
  // The picture in that form; nothing while the form is new, since what changes every frame isn't worth it.
  // A drawing that has no pixels yet is made in the asked-for form at once.
  Ref<Pixels> findForm(const Form& form) const;
  // A frame of that many points, whose middle (x, y, width, height from the top left) is stretched.
  Ref<PixelPicture> findFrame(const Rect& cap, Size size, float pixelsPerPoint) const;

  // Its frames are its own pixels, stretched.
  virtual bool isStretchable() const { return true; }

  // Frames that are drawn meanwhile wait for every picture instead of showing coarse copies.
  struct Patience {
    Patience() { ++isWaiting; }
    ~Patience() { --isWaiting; }
  };

  // Called before each drawn frame. Drops what was not used lately when it takes too much room.
  static void beginFrame();
  // Drops the forms and frames that were not drawn lately.
  static void dropAllUnused();

 protected:
  static inline int isWaiting = 0;
  // False as long as the form is being made in the background.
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
