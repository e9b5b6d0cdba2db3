#include <map>

#include "engine/drawing/ArtDrawing.h"
#include "engine/drawing/LoadPixels.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/PictureLoader.h"
#include "engine/drawing/Sheet.h"
#include "engine/drawing/StandIns.h"
#include "engine/drawing/SvgPicture.h"
#include "engine/files/Files.h"
#include "foundation/Json.h"
#include "foundation/Log.h"

namespace {

// When the pictures that were added since the last cleaning take more bytes than this, the unused ones are dropped.
constexpr size_t kMostNewBytes = 24 << 20;

struct Store {
  std::map<std::string, Ref<PixelPicture>, std::less<>> files;
  std::map<std::string, Ref<Picture>, std::less<>> standIns;
  std::map<std::string, Ref<PixelPicture>, std::less<>> frames;
  std::map<std::string, std::string, std::less<>> sheetOfFrame;
  Pictures::StandIns mode = Pictures::StandIns::kDrawn;
  size_t newBytes = 0;  // those of the pictures added since the last cleaning
};

Store& store() {
  static Store& shared = *new Store;
  return shared;
}

template <class Map>
auto find(const Map& map, std::string_view name) {
  auto found = map.find(name);
  return found == map.end() ? typename Map::mapped_type() : found->second;
}

size_t bytesOf(const Picture& picture) {
  return size_t(picture.getSize().width * picture.getSize().height) * sizeof(uint32_t);
}

void makeRoomFor(const Picture& picture) {
  if (store().newBytes + bytesOf(picture) > kMostNewBytes) Pictures::collectGarbage();
  store().newBytes += bytesOf(picture);
}

Ref<Picture> keep(std::string_view name, const Ref<PixelPicture>& picture) {
  makeRoomFor(*picture);
  return store().files[std::string(name)] = picture;
}

Ref<Picture> findFrame(std::string_view name) {
  Store& shared = store();
  if (Ref<PixelPicture> frame = find(shared.frames, name)) return frame;
  auto sheet = shared.sheetOfFrame.find(name);
  if (sheet == shared.sheetOfFrame.end()) return nullptr;
  std::string plist = sheet->second;
  Pictures::addSheet(plist);
  return find(shared.frames, name);
}

Ref<Picture> standInFor(std::string_view name) {
  Store& shared = store();
  if (shared.mode == Pictures::StandIns::kOff || name.empty()) return nullptr;
  Ref<Picture> picture =
      shared.mode == Pictures::StandIns::kDrawn ? StandIns::draw(name) : StandIns::drawNamedBox(name);
  makeRoomFor(*picture);
  return shared.standIns[std::string(name)] = picture;
}

// Returns the name of the SVG drawing that is shown if the picture has no pixel file: "btn_ok.svg" for "btn_ok.png".
std::string drawingOf(std::string_view name) {
  size_t dot = name.rfind('.');
  return dot == std::string_view::npos ? std::string() : std::string(name.substr(0, dot)) + ".svg";
}

// Returns the path of a picture file. Empty for drawings, which are made only when they are shown, and in the size in
// which they are shown.
std::string findPixelFile(std::string_view name) {
  return name.empty() || name.ends_with(".svg") ? std::string() : Files::find(name);
}

// Returns the text of a drawing. It may be put together from other drawings, as a photo is from a place and people.
std::string readDrawing(const std::string& file) {
  const std::string svg = Files::readText(file).value_or("");
  if (svg.find("<use href=") == svg.npos) return svg;
  return makeArt(file.substr(0, file.rfind('.')), {}, {Color::hex(0x4a8fe8), file}).value_or(svg);
}

void complain(const std::string& path, const std::string& problem) {
  logWarning("{}: {}; a stand-in is shown", path, problem);
}

}  // namespace

namespace Pictures {

Ref<Picture> get(std::string_view name) {
  if (Ref<Picture> known = find(store().files, name)) return known;
  if (Ref<Picture> frame = findFrame(name)) return frame;
  if (Ref<Picture> drawn = find(store().standIns, name)) return drawn;
  std::string path = findPixelFile(name);
  if (!path.empty()) {
    std::string problem;
    if (Ref<Pixels> pixels = loadPixels(path, problem)) return keep(name, make<PixelPicture>(name, pixels));
    complain(path, problem);
  } else if (std::string drawing = drawingOf(name); Files::exists(drawing)) {
    return fromSvg(name, readDrawing(drawing));
  }
  return standInFor(name);
}

void getAsync(std::string_view name, Callback<void(Ref<Picture>)> done) {
  std::string path = find(store().files, name) || findFrame(name) ? "" : findPixelFile(name);
  if (path.empty()) {
    Ref<Picture> picture = get(name);
    const auto* pixels = PictureLoader::drawsAhead() ? static_cast<const PixelPicture*>(picture.get()) : nullptr;
    if (pixels) pixels->prepare();
    return PictureLoader::load("", [picture, pixels, done](const Ref<Pixels>&, const std::string&) {
      // The pixels are measured now, too, and not in the frame that first shows them.
      if (pixels) pixels->getPixels()->content();
      done(picture);
    });
  }
  PictureLoader::load(path,
                      [path, name = std::string(name), done](const Ref<Pixels>& pixels, const std::string& problem) {
                        if (pixels) return done(keep(name, make<PixelPicture>(name, pixels)));
                        complain(path, problem);
                        done(standInFor(name));
                      });
}

bool exists(std::string_view name) {
  const Store& shared = store();
  return shared.frames.count(name) || shared.sheetOfFrame.count(name) || Files::exists(name) ||
         Files::exists(drawingOf(name));
}

bool addSheet(std::string_view plist) {
  std::vector<SheetFrame> frames = loadSheet(plist);
  std::vector<Ref<PixelPicture>> held;  // making room for one frame mustn't drop those before it
  for (SheetFrame& frame : frames) {
    auto picture = make<PixelPicture>(frame.name, frame.pixels);
    held.push_back(picture);
    makeRoomFor(*picture);
    store().standIns.erase(frame.name);
    store().frames[frame.name] = picture;
    // If the frame is dropped later, this brings its sheet back.
    store().sheetOfFrame[frame.name] = plist;
  }
  return !frames.empty();
}

bool addFrameIndex(std::string_view json) {
  std::optional<std::string> text = Files::readText(json);
  if (!text) return false;
  std::string problem;
  Value index = parseJson(*text, &problem);
  if (!index.isMap()) {
    logWarning("{}: {}; its pictures get stand-ins", json,
               problem.empty() ? "this is no map of frames to sheets" : problem);
    return false;
  }
  for (const Value::Entry& entry : index.entries()) store().sheetOfFrame[entry.key] = entry.value.asText();
  return true;
}

Ref<Picture> fromSvg(std::string_view name, std::string_view svg, float scale) {
  if (Ref<Picture> known = find(store().files, name)) return known;
  Size size = SvgPicture::readSize(svg);
  if (size.width <= 0 || size.height <= 0) {
    complain(std::string(name), "this is no drawing that can be read");
    return standInFor(name);
  }
  return keep(name, make<SvgPicture>(name, std::string(svg), Size{size.width * scale, size.height * scale}));
}

Ref<Picture> fromPixels(std::string_view name, int width, int height, const uint8_t* rgba) {
  if (Ref<Picture> known = find(store().files, name)) return known;
  return keep(name, make<PixelPicture>(name, pixelsFromRgba(width, height, rgba)));
}

void collectGarbage() {
  store().newBytes = 0;
  auto dropIdle = [](auto& pictures) {
    std::erase_if(pictures, [](const auto& entry) { return entry.second->getRefCount() == 1; });
  };
  dropIdle(store().files);
  dropIdle(store().frames);
  dropIdle(store().standIns);
}

void setStandIns(StandIns mode) {
  store().mode = mode;
  store().standIns.clear();
}

}  // namespace Pictures
