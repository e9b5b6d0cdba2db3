#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/anim/Track.h"
#include "engine/files/XmlFile.h"
#include "foundation/Ref.h"

// One thing that a clip shows: any node that layouts know, or an empty slot for the screen's own.
struct ClipLayer {
  pugi::xml_node line;
  // Several of the same around the clip's middle, each turned further and starting later.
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

// Clip libraries, each parsed once: "shake_tabbtn" is the symbol "shake" in assets/anim/tabbtn.xml.
namespace ClipLibrary {

// Nothing when the library or the symbol is missing; a broken file is reported once.
Ref<ClipSymbol> find(std::string_view clipName);
// The clip's copy in the library of the language in force ("door_ja_login" for "door_login") where there is
// one, else the name itself.
std::string findInLanguage(std::string_view clipName);
// What a clip without a file of its own shows, by the words in its name; never nothing.
Ref<ClipSymbol> findStandIn(std::string_view clipName);
// The symbols of a library.
std::vector<std::string> list(std::string_view library);
void forgetAll();

}  // namespace ClipLibrary
