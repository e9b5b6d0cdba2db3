#include "engine/drawing/PixelPicture.h"

#include <algorithm>
#include <cmath>

namespace {

// The most memory for the scaled, mirrored and stretched copies of all pictures together. Beyond it, unused ones are
// dropped.
constexpr size_t kMostCachedBytes = 16 << 20;
constexpr uint32_t kUnusedFrames = 30;

struct Cache {
  std::vector<const PixelPicture*> owners;
  size_t bytes = 0;
  uint32_t frame = 1;
};

Cache& cache() {
  static Cache& shared = *new Cache;  // never destroyed, since pictures may end after the program's statics
  return shared;
}

void own(const PixelPicture* picture) {
  std::vector<const PixelPicture*>& owners = cache().owners;
  if (std::find(owners.begin(), owners.end(), picture) == owners.end()) owners.push_back(picture);
}

// How a picture is stretched along one direction: the borders of its three pieces in the old picture and in the new
// one. The outer pieces keep their size while there is room.
struct Slices {
  int from[4], to[4];
  Slices(float capStart, float capSize, int source, int target) {
    int start = std::clamp(int(std::lround(capStart)), 0, source);
    int end = std::clamp(int(std::lround(capStart + capSize)), start, source);
    int first = start, last = source - end;
    if (first + last > target) {
      first = target * first / (first + last);
      last = target - first;
    }
    int fromPlaces[] = {0, start, end, source}, toPlaces[] = {0, first, target - last, target};
    std::copy(fromPlaces, fromPlaces + 4, from);
    std::copy(toPlaces, toPlaces + 4, to);
  }
};

}  // namespace

Ref<Pixels> stretchFrame(const Pixels& source, const Rect& middle, int width, int height) {
  auto result = make<Pixels>(width, height);
  Slices columns(middle.x, middle.width, source.width(), width), rows(middle.y, middle.height, source.height(), height);
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      PixelBox from{columns.from[column], rows.from[row], columns.from[column + 1], rows.from[row + 1]};
      PixelBox to{columns.to[column], rows.to[row], columns.to[column + 1], rows.to[row + 1]};
      if (!from.isEmpty()) resampleInto(*result, to, source, from);
    }
  }
  return result;
}

PixelPicture::PixelPicture(std::string_view name, const Ref<Pixels>& pixels)
    : PixelPicture(name, pixels, {float(pixels->width()), float(pixels->height())}) {}

PixelPicture::PixelPicture(std::string_view name, const Ref<Pixels>& pixels, Size size) : _pixels(pixels) {
  _name = name;
  _size = size;
}

PixelPicture::~PixelPicture() {
  if (_forms.empty() && _frames.empty()) return;
  dropUnused(0);
  std::vector<const PixelPicture*>& owners = cache().owners;
  owners.erase(std::remove(owners.begin(), owners.end(), this), owners.end());
}

PixelPicture::CachedForm& PixelPicture::formEntry(const Form& form) const {
  for (CachedForm& cached : _forms) {
    if (cached.form == form) return cached;
  }
  own(this);
  _forms.push_back({form, 0, nullptr});
  return _forms.back();
}

Ref<Pixels> PixelPicture::findForm(const Form& form) const {
  uint32_t frame = cache().frame;
  bool isFirst = _forms.empty() && !hasPixels();
  CachedForm& entry = formEntry(form);
  bool isSteady = isFirst || entry.lastFrame + 1 >= frame;
  entry.lastFrame = frame;
  if (!entry.pixels && isSteady && isReady(form)) {
    entry.pixels = makeForm(form);
    cache().bytes += entry.pixels->bytes();
  }
  return entry.pixels;
}

Ref<Pixels> PixelPicture::makeForm(const Form& form) const {
  return resample(*getPixels(), form.part, std::lround(form.width), std::lround(form.height), form.flipX, form.flipY);
}

Ref<PixelPicture> PixelPicture::findFrame(const Rect& cap, Size size, float pixelsPerPoint) const {
  for (CachedFrame& cached : _frames) {
    if (cached.cap == cap && cached.size == size && cached.pixelsPerPoint == pixelsPerPoint) {
      cached.lastFrame = cache().frame;
      return cached.picture;
    }
  }
  Ref<Pixels> frame = makeFrame(cap, size, pixelsPerPoint);
  own(this);
  cache().bytes += frame->bytes();
  _frames.push_back({cap, size, pixelsPerPoint, cache().frame, make<PixelPicture>(_name, frame, size)});
  return _frames.back().picture;
}

Ref<Pixels> PixelPicture::makeFrame(const Rect& cap, Size size, float pixelsPerPoint) const {
  PixelBox whole = getPixelBox();
  float width = _size.width * pixelsPerPoint, height = _size.height * pixelsPerPoint;
  bool isNatural = whole.width() == std::lround(width) && whole.height() == std::lround(height);
  Ref<Pixels> pixels = isNatural ? getPixels() : makeForm({whole, width, height});
  if (size == _size) return pixels;
  Rect pixelCap{cap.x * pixelsPerPoint, cap.y * pixelsPerPoint, cap.width * pixelsPerPoint,
                cap.height * pixelsPerPoint};
  return stretchFrame(*pixels, pixelCap, std::lround(size.width * pixelsPerPoint),
                      std::lround(size.height * pixelsPerPoint));
}

void PixelPicture::dropUnused(uint32_t framesAgo) const {
  Cache& shared = cache();
  auto isUnused = [&](const auto& cached) { return cached.lastFrame + framesAgo <= shared.frame; };
  std::erase_if(_forms, [&](const CachedForm& cached) {
    if (!isUnused(cached)) return false;
    if (cached.pixels) shared.bytes -= cached.pixels->bytes();
    return true;
  });
  std::erase_if(_frames, [&](const CachedFrame& cached) {
    if (!isUnused(cached)) return false;
    shared.bytes -= cached.picture->getPixels()->bytes();
    return true;
  });
}

void PixelPicture::beginFrame() {
  Cache& shared = cache();
  ++shared.frame;
  // A form (a picture in a certain size, perhaps mirrored) that was asked for only once has no pixels and costs little,
  // but there may be many of them.
  if (shared.bytes >= kMostCachedBytes || shared.frame % 256 == 0) dropAllUnused();
}

void PixelPicture::dropAllUnused() {
  Cache& shared = cache();
  // The loop goes by index: a stretched frame is a picture too, and dropping it may remove its own entry from the list.
  for (size_t i = 0; i < shared.owners.size(); ++i) shared.owners[i]->dropUnused(kUnusedFrames);
  std::erase_if(shared.owners, [](const PixelPicture* p) { return p->_forms.empty() && p->_frames.empty(); });
}
