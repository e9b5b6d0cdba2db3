#include "engine/drawing/LoadPixels.h"

#include <SDL_image.h>

#include <memory>

namespace {

struct SurfaceEnd {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, SurfaceEnd>;

Ref<Pixels> toPixels(SDL_Surface* loaded) {
  if (!loaded) return nullptr;
  Surface surface(SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_ARGB8888, 0));
  if (!surface) return nullptr;
  auto pixels = make<Pixels>(surface->w, surface->h);
  SDL_PremultiplyAlpha(surface->w, surface->h, SDL_PIXELFORMAT_ARGB8888, surface->pixels, surface->pitch,
                       SDL_PIXELFORMAT_ARGB8888, pixels->row(0), pixels->width() * 4);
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
  auto pixels = make<Pixels>(width, height);
  SDL_PremultiplyAlpha(width, height, SDL_PIXELFORMAT_RGBA32, rgba, width * 4, SDL_PIXELFORMAT_ARGB8888, pixels->row(0),
                       width * 4);
  return pixels;
}

Ref<Pixels> drawSvg(std::string_view svg, int width, int height) {
  Surface drawn(IMG_LoadSizedSVG_RW(SDL_RWFromConstMem(svg.data(), int(svg.size())), width, height));
  return toPixels(drawn.get());
}
