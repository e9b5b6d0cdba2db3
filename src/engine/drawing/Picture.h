#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/Geometry.h"
#include "foundation/Callback.h"

// A loaded picture: a file of its own, or one of the small pictures in a sheet, which are called frames there. All
// nodes that draw it share it.
class Picture : public Object {
 public:
  Size getSize() const { return _size; }
  // True if the game has drawn the picture itself, because no file has its name or the file can't be read.
  bool isStandIn() const { return _standIn; }
  // Returns the middle that may be stretched while the edges stay (x, y, width, height from the top left). Only
  // stand-ins of buttons and panels have one; otherwise the box is empty, and the whole picture is scaled.
  const Rect& getStretchedBox() const { return _stretchedBox; }
  const std::string& getName() const { return _name; }

 protected:
  std::string _name;
  Size _size;
  Rect _stretchedBox;
  bool _standIn = false;
};

// Pictures by name: a path ("asset/scene/bg_home.png", or an absolute one), or the name of a frame in a sheet
// ("btn_ok.png"). A name without a file gets a stand-in, unless stand-ins are switched off.
namespace Pictures {

// Returns null if there is neither a file nor a stand-in.
Ref<Picture> get(std::string_view name);
// Like `get`, but loads the picture in the background. `done` is called on the frame thread with the picture or null.
void getAsync(std::string_view name, Callback<void(Ref<Picture>)> done);
// True if there is a file, a frame or a drawing for that name, so that it needs no stand-in.
bool exists(std::string_view name);
// Adds the frames of a sheet such as "asset/ui/shop.plist". A frame replaces one of the same name from an earlier
// sheet. Returns false if the sheet has no frames or can't be read.
bool addSheet(std::string_view plist);
// Reads a JSON map from frame names to their sheets. A sheet is loaded when one of its frames is first asked for.
// Returns false if the file can't be read.
bool addFrameIndex(std::string_view json);
// `fromSvg` and `fromPixels` make a picture that `get` finds by its name for as long as somebody uses it. If there is
// one of that name already, they return it instead.
Ref<Picture> fromSvg(std::string_view name, std::string_view svg, float scale = 1);
Ref<Picture> fromPixels(std::string_view name, int width, int height, const uint8_t* rgba);
// Drops the pictures that nobody uses.
void collectGarbage();
// What a picture without a file becomes: a drawing, a plain box with the picture's name for work on layouts, or null.
enum class StandIns { kDrawn, kNamedBoxes, kOff };
void setStandIns(StandIns mode);

}  // namespace Pictures
