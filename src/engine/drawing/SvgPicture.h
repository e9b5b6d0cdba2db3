#pragma once

#include <future>
#include <string>

#include "engine/drawing/PixelPicture.h"

// A drawing kept as text, and made in the size that it takes on the screen. What would hold up a frame, such as a
// backdrop, is drawn in the background.
class SvgPicture : public PixelPicture {
 public:
  SvgPicture(std::string_view name, std::string svg, Size size);
  // As the drawing itself says.
  static Size readSize(std::string_view svg);
  const Ref<Pixels>& getPixels() const override;
  PixelBox getPixelBox() const override;
  bool hasPixels() const override { return !_natural.empty(); }
  Ref<Pixels> getDraft() const override;
  void prepare() const override;

 protected:
  bool isReady(const Form& form) const override;
  Ref<Pixels> makeForm(const Form& form) const override;
  virtual Ref<Pixels> draw(int width, int height) const;
  // How large the drawing is made for the picture's own size.
  virtual Size getDrawnSize() const { return _size; }
  // Nothing but the drawing itself shows.
  virtual bool isPlain() const { return true; }

 private:
  struct Dimensions {
    int width = 0, height = 0;
    friend bool operator==(const Dimensions&, const Dimensions&) = default;
  };
  // Of the whole drawing, where a part of it takes that form.
  Dimensions dimensionsFor(const Form& form) const;
  bool isShrunk(Dimensions dimensions) const;
  bool isReady(Dimensions dimensions) const;
  void beginDrawing(Dimensions dimensions) const;

  std::string _svg;
  mutable Ref<Pixels> _natural, _draft;
  mutable Dimensions _inWork;
  mutable std::future<Ref<Pixels>> _drawn;
};
