#pragma once

#include <string>

#include "engine/drawing/PixelPicture.h"

// A drawing kept as text, and made in the size that it takes on the screen.
class SvgPicture : public PixelPicture {
 public:
  SvgPicture(std::string_view name, std::string svg, Size size);
  // As the drawing itself says.
  static Size readSize(std::string_view svg);
  const Ref<Pixels>& getPixels() const override;
  PixelBox getPixelBox() const override;
  bool hasPixels() const override { return !_natural.empty(); }

 protected:
  Ref<Pixels> makeForm(const Form& form) const override;
  virtual Ref<Pixels> draw(int width, int height) const;

 private:
  std::string _svg;
  mutable Ref<Pixels> _natural;
};
