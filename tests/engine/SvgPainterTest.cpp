#include <gtest/gtest.h>

#include "engine/drawing/LoadPixels.h"
#include "engine/drawing/shapes/SvgPainter.h"

namespace {

constexpr int kSvgSide = 60;

std::string wrapSvg(std::string_view shapes) {
  return "<svg width='40' height='40' viewBox='5 5 40 40'>" + std::string(shapes) + "</svg>";
}

Ref<Pixels> paintOwnWay(const std::string& svg, int width = kSvgSide, int height = kSvgSide) {
  pugi::xml_document document;
  document.load_string(svg.c_str());
  return paintSvg(document.document_element(), width, height);
}

// Returns how many pixels differ much. Soft edges may differ a little.
int countUnlikePixels(const Pixels& one, const Pixels& other) {
  const auto isUnlike = [&](int x, int y, int shift) {
    return std::abs(int(one.at(x, y) >> shift & 255) - int(other.at(x, y) >> shift & 255)) > 70;
  };
  int count = 0;
  for (int y = 0; y < kSvgSide; ++y)
    for (int x = 0; x < kSvgSide; ++x)
      count += isUnlike(x, y, 0) || isUnlike(x, y, 8) || isUnlike(x, y, 16) || isUnlike(x, y, 24);
  return count;
}

}  // namespace

TEST(SvgPainterTest, DrawsAsThePictureLibraryDoes) {
  for (const char* shapes : {
           "<rect x='8' y='9' width='30' height='20' rx='14' fill='#f80'/><circle cx='30' cy='35' r='7' fill='#00f'/>",
           "<path d='M-20 0L70 20 30 90z' fill='#0f0'/><polygon points='10,10 20,12 12,30'/>",
           "<path d='M10 10h30v30H10zm5 5v10h10V15zM20 30h30v5H20z'/>",
           "<path d='M8 25q5-20 10 0t10 0c2 20 8 20 8 0s6-15 7 15z'/>",
           "<path d='M15 20a8 5 30 1 0 9 4zM30 15a2 2 0 0 1 12 8zM10 40A20 20 0 0 1 40 40z'/>",
           "<path d='M10 14l12 20 12-20M10 40h30' fill='none' stroke='#f00' stroke-width='6'/>",
           "<g stroke='#fff' stroke-width='7' stroke-linejoin='round' stroke-linecap='round' fill='none'>"
           "<path d='M10 12l10 16 4-16'/><circle cx='35' cy='35' r='4.5'/></g>",
           "<path d='M8 10h30v30' fill='none' stroke='#f00' stroke-width='4' stroke-dasharray='8 4'/>",
           "<g transform='translate(25 8) rotate(30 2 2) scale(2 1)' opacity='0.3'><rect width='8' height='9'/>"
           "<rect y='14' width='8' height='9' opacity='0.9'/><rect width='99' height='99' display='none'/></g>",
           "<linearGradient id='a' x1='0%' y1='0%' x2='100%' y2='100%'><stop offset='20%' stop-color='#f00'/>"
           "<stop offset='0.6' stop-color='#00f' stop-opacity='0.2'/></linearGradient>"
           "<rect x='10' y='10' width='30' height='20' fill='url(#a)' transform='rotate(10)'/>",
           "<defs><radialGradient id='b' cx='30%' cy='50%' "
           "r='50%'><stop offset='0' stop-color='#fff'/><stop offset='1' stop-color='#000'/></radialGradient></defs>"
           "<ellipse cx='25' cy='25' rx='20' ry='12' fill='url(#b)'/>",
       }) {
    const Ref<Pixels> own = paintOwnWay(wrapSvg(shapes));
    ASSERT_TRUE(own) << shapes;
    EXPECT_LE(countUnlikePixels(*own, *drawAnySvg(wrapSvg(shapes), kSvgSide, kSvgSide)), 5) << shapes;
  }
}

TEST(SvgPainterTest, ATallShapeHasNoSeamsAndIsStretchedWithTheDrawing) {
  const Ref<Pixels> pixels = paintOwnWay(wrapSvg("<path d='M5 5H25L45 45H5z' fill='#f00'/>"), 2000, 400);
  for (int y = 0; y < 400; ++y) ASSERT_EQ(pixels->at(990, y), 0xffff0000) << "there is a seam in row " << y;
  EXPECT_EQ(pixels->at(1100, 10), 0u);
}

TEST(SvgPainterTest, WhatItDoesNotKnowIsLeftToTheLibrary) {
  for (const char* shapes :
       {"<rect width='50' height='50' fill='red'/>", "<rect width='50' height='50' style='fill:#f00'/>",
        "<rect width='100%' height='200px' fill='#f00'/>", "<path d='M0 0H50V50H0z 7' fill='#f00'/>"}) {
    EXPECT_FALSE(paintOwnWay(wrapSvg(shapes))) << shapes;
    EXPECT_EQ(drawSvg(wrapSvg(shapes), kSvgSide, kSvgSide)->at(20, 20), 0xffff0000) << shapes;
  }
}
