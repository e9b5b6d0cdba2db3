#pragma once

#include <future>
#include <string>

#include "engine/drawing/PixelPicture.h"

// A drawing that is kept as text, and made in the size that it has on the screen. One that would hold up a frame, such
// as a backdrop, is made in the background.
class SvgPicture : public PixelPicture {
 public:
  SvgPicture(std::string_view name, std::string svg, Size size);
  // Returns the size that the drawing itself names.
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
  // Returns the size in which the drawing is made when the picture is shown at `getSize()`. A picture that stretches
  // its drawing makes it in another size.
  virtual Size getDrawnSize() const { return _size; }
  // True if the drawing is shown as it is: no part of it is stretched, and nothing is written on it.
  virtual bool isPlain() const { return true; }

 private:
  struct Dimensions {
    int width = 0, height = 0;
    friend bool operator==(const Dimensions&, const Dimensions&) = default;
  };
  // Returns how large the whole drawing must be made, so that the part which the form shows has the form's size.
  Dimensions dimensionsFor(const Form& form) const;
  bool isShrunk(Dimensions dimensions) const;
  bool isReady(Dimensions dimensions) const;
  void beginDrawing(Dimensions dimensions) const;

  std::string _svg;
  mutable Ref<Pixels> _natural, _draft;
  mutable Dimensions _inWork;
  mutable std::future<Ref<Pixels>> _drawn;
};
