#include "engine/drawing/Sheet.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/LoadPixels.h"
#include "engine/files/Files.h"
#include "engine/files/XmlFile.h"
#include "foundation/Log.h"

namespace {

// Returns the value after `<key>name</key>` in a dictionary, or an empty node.
pugi::xml_node findValue(pugi::xml_node dictionary, std::string_view name) {
  for (pugi::xml_node key : dictionary.children("key")) {
    if (key.text().get() == name) return key.next_sibling();
  }
  return {};
}

// Reads the numbers of a text such as "{{2,4},{60,58}}".
NumberList readBraces(pugi::xml_node value) {
  std::string text = value.text().get();
  std::replace_if(
      text.begin(), text.end(), [](char c) { return c == '{' || c == '}' || c == ','; }, ' ');
  return parseNumbers(text).value_or(NumberList());
}

// Where a frame lies in the sheet, and where in its own untrimmed picture. Packers use one of two sets of names for
// this.
struct FramePlace {
  PixelBox inSheet;  // turned frames lie on their side
  int left = 0, top = 0, width = 0, height = 0;
  bool isTurned = false;

  explicit FramePlace(pugi::xml_node frame) {
    auto value = [&](const char* name, const char* otherName) {
      pugi::xml_node found = findValue(frame, name);
      return found ? found : findValue(frame, otherName);
    };
    NumberList box = readBraces(value("frame", "textureRect"));
    NumberList offset = readBraces(value("offset", "spriteOffset"));
    NumberList full = readBraces(value("sourceSize", "spriteSourceSize"));
    isTurned = value("rotated", "textureRotated").name() == std::string_view("true");
    int seenWidth = int(box.items[2]), seenHeight = int(box.items[3]);
    width = full.count == 2 ? int(full.items[0]) : seenWidth;
    height = full.count == 2 ? int(full.items[1]) : seenHeight;
    // The offset leads from the middle of the full picture to the middle of the part that was kept, with y upwards.
    left = int(std::floor((width - seenWidth) / 2.f + offset.items[0]));
    top = int(std::floor((height - seenHeight) / 2.f - offset.items[1]));
    int x = int(box.items[0]), y = int(box.items[1]);
    inSheet = {x, y, x + (isTurned ? seenHeight : seenWidth), y + (isTurned ? seenWidth : seenHeight)};
  }
};

Ref<Pixels> cut(const Pixels& sheet, const FramePlace& place) {
  auto pixels = make<Pixels>(place.width, place.height);
  int width = place.inSheet.width(), height = place.inSheet.height();
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // Turned frames were laid down clockwise, and are turned back here.
      int toX = place.left + (place.isTurned ? y : x), toY = place.top + (place.isTurned ? width - 1 - x : y);
      if (toX < 0 || toY < 0 || toX >= place.width || toY >= place.height) continue;
      pixels->row(toY)[toX] = sheet.at(place.inSheet.left + x, place.inSheet.top + y);
    }
  }
  return pixels;
}

}  // namespace

std::vector<SheetFrame> loadSheet(std::string_view plist) {
  std::string picturePath = Files::find(std::string(plist.substr(0, plist.rfind('.'))) + ".png");
  XmlFile file;
  if (!Files::exists(plist) || picturePath.empty() || !file.load(plist)) return {};

  pugi::xml_node frames = findValue(file.getRoot().child("dict"), "frames");
  if (!frames) {
    file.complain(file.getRoot(), "no \"frames\" in this sheet; they get stand-ins");
    return {};
  }
  std::string problem;
  Ref<Pixels> sheet = loadPixels(picturePath, problem);
  if (!sheet) {
    logWarning("{}: {}; the frames of this sheet get stand-ins", picturePath, problem);
    return {};
  }
  std::vector<SheetFrame> result;
  for (pugi::xml_node key : frames.children("key")) {
    result.push_back({key.text().get(), cut(*sheet, FramePlace(key.next_sibling()))});
  }
  return result;
}
