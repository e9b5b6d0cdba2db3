#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/anim/Track.h"
#include "engine/files/XmlFile.h"
#include "foundation/Ref.h"

// A layer of a clip: any node that layouts know, or an empty slot for a node of the screen.
struct ClipLayer {
  pugi::xml_node line;
  // How many copies of the layer stand around the clip's middle. Each copy is turned by `turn` degrees more than the
  // one before it, and starts `delay` frames later.
  int copies = 1;
  float turn = 0, delay = 0;
  Track track;
};

// A clip as its file describes it, shared by all clips that show it.
class ClipSymbol : public Object {
 public:
  struct Label {
    std::string name;
    int from, to;
  };
  struct Script {
    int frame;
    std::string text;
  };

  int frames = 1;
  float framesPerSecond = 24;
  Size size;
  std::vector<Label> labels;
  std::vector<Script> scripts;
  std::vector<ClipLayer> layers;

  // The library's file, which the layers' nodes are made from.
  std::shared_ptr<const XmlFile> file;
};

// The clip libraries, each parsed once. "shake_tabbtn" is the symbol "shake" in assets/anim/tabbtn.xml.
namespace ClipLibrary {

// Returns null if the library or the symbol is missing. A broken file is logged once.
Ref<ClipSymbol> find(std::string_view clipName);
// Returns the name of the clip's copy for the current language, such as "door_ja_login" for "door_login". Returns the
// name itself if there is no copy.
std::string findInLanguage(std::string_view clipName);
// Returns what a clip without a file shows, chosen by the words in its name. If none fits, it is an empty symbol, never
// null.
Ref<ClipSymbol> findStandIn(std::string_view clipName);
// Returns the names of all symbols in a library.
std::vector<std::string> list(std::string_view library);
void forgetAll();

}  // namespace ClipLibrary
