/*
 * Brings pictures from files, raw RGBA bytes and SVG text into one form: ARGB with colours
 * multiplied by alpha. Whatever SDL loads becomes a surface first and passes through `toPixels`,
 * while a drawing that `paintSvg` manages is returned as it is. A null surface gives a null
 * result, so callers needn't check in between.
 */
#include "engine/drawing/LoadPixels.h"

#include <SDL_image.h>

#include <memory>

#include "engine/drawing/shapes/SvgPainter.h"

namespace {

struct SurfaceEnd {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, SurfaceEnd>;

Ref<Pixels> toPixels(SDL_Surface* loaded) {
  if (!loaded) return nullptr;
  auto pixels = make<Pixels>(loaded->w, loaded->h);
  // This surface borrows the memory of `pixels`, so the blit converts straight into the result.
  Surface argb(SDL_CreateRGBSurfaceWithFormatFrom(pixels->row(0), loaded->w, loaded->h, 32, loaded->w * 4,
                                                  SDL_PIXELFORMAT_ARGB8888));
  // Blending would multiply the colours by alpha here, and the call below would do it again: 200
  // at alpha 128 would end near 50 instead of 100.
  SDL_SetSurfaceBlendMode(loaded, SDL_BLENDMODE_NONE);
  if (SDL_BlitSurface(loaded, nullptr, argb.get(), nullptr) != 0) return nullptr;
  SDL_PremultiplyAlpha(loaded->w, loaded->h, SDL_PIXELFORMAT_ARGB8888, argb->pixels, argb->pitch,
                       SDL_PIXELFORMAT_ARGB8888, argb->pixels, argb->pitch);
  return pixels;
}

}  // namespace

Ref<Pixels> loadPixels(const std::string& path, std::string& problem) {
  Surface loaded(IMG_Load(path.c_str()));
  Ref<Pixels> pixels = toPixels(loaded.get());
  if (!pixels) problem = SDL_GetError();
  return pixels;
}

Ref<Pixels> pixelsFromRgba(int width, int height, const uint8_t* rgba) {
  Surface straight(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(rgba), width, height, 32, width * 4,
                                                      SDL_PIXELFORMAT_RGBA32));
  return toPixels(straight.get());
}

Ref<Pixels> drawSvg(std::string_view svg, int width, int height) {
  pugi::xml_document document;
  if (document.load_buffer(svg.data(), svg.size()))
    if (Ref<Pixels> pixels = paintSvg(document.document_element(), width, height)) return pixels;
  return drawAnySvg(svg, width, height);
}

Ref<Pixels> drawAnySvg(std::string_view svg, int width, int height) {
  SDL_RWops* text = SDL_RWFromConstMem(svg.data(), int(svg.size()));
  Surface drawn(IMG_LoadSizedSVG_RW(text, width, height));
  SDL_RWclose(text);
  return toPixels(drawn.get());
}
