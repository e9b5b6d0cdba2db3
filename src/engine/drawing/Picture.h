#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/Geometry.h"
#include "foundation/Callback.h"

// A loaded picture, or a frame of a sheet. Drawing nodes share it.
class Picture : public Object {
 public:
  Size getSize() const { return _size; }
  // Drawn by us because no file answers to the name.
  bool isStandIn() const { return _standIn; }
  // The middle that may be stretched while the edges stay (x, y, width, height from the top left); an empty
  // box when all of the picture is scaled. Stand-ins of buttons and panels know theirs.
  const Rect& getStretchedBox() const { return _stretchedBox; }
  const std::string& getName() const { return _name; }

 protected:
  std::string _name;
  Size _size;
  Rect _stretchedBox;
  bool _standIn = false;
};

// Pictures by name: a path ("asset/scene/bg_home.png", an absolute path) or the frame name of a sheet
// ("btn_ok.png"). Real files win; a name without one gets a stand-in, unless those are switched off.
namespace Pictures {

// Nothing when there is neither a file nor a stand-in.
Ref<Picture> get(std::string_view name);
// Loads in the background; calls back on the frame thread with the picture or nothing.
void getAsync(std::string_view name, Callback<void(Ref<Picture>)> done);
// Whether a real file or frame answers to the name.
bool exists(std::string_view name);
// Adds the frames of a sheet ("asset/ui/shop.plist"); a later sheet's frame replaces one of the same name.
bool addSheet(std::string_view plist);
// A JSON map from frame names to their sheets, which are then loaded when a frame is first asked for.
bool addFrameIndex(std::string_view json);
// Pictures that the program makes itself, kept under their name like the others.
Ref<Picture> fromSvg(std::string_view name, std::string_view svg, float scale = 1);
Ref<Picture> fromPixels(std::string_view name, int width, int height, const uint8_t* rgba);
// Drops pictures that nobody holds.
void collectGarbage();
// Off: a missing picture gives nothing. Frames: bare boxes with the asked-for name, for layout work.
enum class StandIns { kDrawn, kNamedBoxes, kOff };
void setStandIns(StandIns mode);

}  // namespace Pictures
