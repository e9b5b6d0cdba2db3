/*
 * Turns the XML files of figures into SkeletonData and remembers the results by file name, so that
 * a file is parsed once until forgetAll. A request goes through find or getStandIn to findFile,
 * which hands a newly loaded file to a Reader. The Reader takes the lines from top to bottom and
 * turns bone names into indices at once, so a bone must stand above the lines that name it.
 */
#include "engine/anim/SkeletonData.h"

#include <algorithm>
#include <map>

#include "engine/files/Files.h"
#include "engine/files/XmlFile.h"
#include "foundation/Log.h"

namespace {

constexpr std::string_view kFolder = "asset/anim/";

class Reader {
 public:
  explicit Reader(const XmlFile& file) : _file(file), _data(make<SkeletonData>()) {}

  Ref<SkeletonData> readAll() {
    pugi::xml_node root = _file.getRoot();
    _file.expectOnly(root, {"fps"});
    _data->framesPerSecond = std::max(1.f, _file.readNumber(root, "fps", 30));
    for (pugi::xml_node line : root.children()) {
      std::string_view element = line.name();
      if (element == "Bone")
        readBone(line);
      else if (element == "Skin")
        readSkin(line);
      else if (element == "Anim")
        readAnimation(line);
      else
        _file.complain(line, StringFormat("unknown element <{}> in a figure", element));
    }
    sortForDrawing();
    return std::move(_data);
  }

 private:
  int findBone(std::string_view name) const {
    for (size_t i = 0; i < _data->bones.size(); ++i)
      if (_data->bones[i].name == name) return static_cast<int>(i);
    return -1;
  }

  // The bone is added only after its parent was looked up, so a parent has a lower index than its
  // children. With an unknown parent, the bone is kept as a root.
  void readBone(pugi::xml_node line) {
    _file.expectOnly(line, {"name", "up", "at", "rot", "scale", "image", "pivot", "z", "effect"});
    SkeletonBone bone;
    bone.name = line.attribute("name").value();
    bone.rest.at = _file.readPair(line, "at");
    bone.rest.scale = _file.readPair(line, "scale", {1, 1});
    bone.rest.rotation = _file.readNumber(line, "rot");
    bone.picture = line.attribute("image").value();
    bone.pivot = _file.readPair(line, "pivot", {0.5f, 0.5f});
    bone.isEffect = _file.readFlag(line, "effect");
    if (pugi::xml_attribute up = line.attribute("up")) {
      bone.parent = findBone(up.value());
      if (bone.parent < 0) _file.complain(line, StringFormat("no bone \"{}\" above this line", up.value()));
    }
    // Must stay in step with the bones, because sortForDrawing looks up heights by bone index.
    _heights.push_back(_file.readNumber(line, "z"));
    _data->bones.push_back(std::move(bone));
  }

  // Attributes other than the name are bones, so there is no fixed list to check them against:
  // name="gold" head="h2" gives the entry {gold, index of head, h2}.
  void readSkin(pugi::xml_node line) {
    for (pugi::xml_attribute attribute : line.attributes()) {
      if (std::string_view(attribute.name()) == "name") continue;
      int bone = findBone(attribute.name());
      if (bone < 0)
        _file.complain(line, StringFormat("no bone \"{}\"", attribute.name()));
      else
        _data->skins.push_back({line.attribute("name").value(), bone, attribute.value()});
    }
  }

  void readAnimation(pugi::xml_node at) {
    _file.expectOnly(at, {"name", "frames"});
    SkeletonAnimation animation;
    animation.name = at.attribute("name").value();
    // The fraction is cut off, so 12.9 gives 12. At least one frame remains, as Skeleton takes a
    // count of 0 for an unknown animation.
    animation.frames = std::max(1, static_cast<int>(_file.readNumber(at, "frames", 1)));
    for (pugi::xml_node line : at.children()) {
      std::string_view element = line.name();
      if (element == "Pose") {
        readPose(line, animation);
      } else if (element == "Event") {
        _file.expectOnly(line, {"f", "name", "text"});
        animation.events.push_back({static_cast<int>(_file.readNumber(line, "f")), line.attribute("name").value(),
                                    line.attribute("text").value()});
      } else {
        _file.complain(line, StringFormat("unknown element <{}> in <Anim>", element));
      }
    }
    _data->animations.push_back(std::move(animation));
  }

  // Reads a key of the animation. Each bone that moves is an attribute with the value "turn", "turn x,y", or "turn x,y
  // scale,scale opacity".
  void readPose(pugi::xml_node line, SkeletonAnimation& animation) {
    PoseKey key;
    key.frame = _file.readNumber(line, "f");
    // Keys from a file ease in and out unless the line says otherwise. An unknown word is reported
    // and leaves this value in place.
    key.ease = Ease::kInOut;
    if (pugi::xml_attribute ease = line.attribute("ease"); ease && !parseEase(ease.value(), key.ease))
      _file.complain(line, StringFormat("unknown ease \"{}\"", ease.value()));
    for (pugi::xml_attribute attribute : line.attributes()) {
      std::string_view name = attribute.name();
      if (name == "f" || name == "ease") continue;
      int bone = findBone(name);
      auto numbers = parseNumbers(attribute.value(), 6);
      if (bone < 0 || !numbers || numbers->count == 0) {
        _file.complain(line, bone < 0 ? StringFormat("no bone \"{}\"", name)
                                      : StringFormat("{}=\"{}\": expected \"turn x,y scale,scale opacity\"", name,
                                                     attribute.value()));
        continue;
      }
      const float* n = numbers->items;
      // Clears what the bone before it left in the shared key. Otherwise its scale and opacity
      // would carry over to a bone that gives fewer numbers.
      key.pose = {};
      key.pose.rotation = n[0];
      key.pose.at = {n[1], n[2]};
      // Four numbers mean one scale for both directions: "30 5,0 2" gives {2, 2}, while "30 5,0
      // 2,3 128" gives {2, 3} and an opacity of 128.
      if (numbers->count > 3) key.pose.scale = {n[3], numbers->count > 4 ? n[4] : n[3]};
      if (numbers->count > 5) key.pose.opacity = n[5];
      trackOf(animation, bone).addKey(key);
    }
  }

  // Makes the bone's track on its first key. Use the reference at once: adding another track may
  // move the items of the vector.
  static Track& trackOf(SkeletonAnimation& animation, int bone) {
    for (auto& track : animation.tracks)
      if (track.bone == bone) return track.track;
    animation.tracks.push_back({bone, {}});
    return animation.tracks.back().track;
  }

  void sortForDrawing() {
    for (size_t i = 0; i < _data->bones.size(); ++i) _data->drawingOrder.push_back(static_cast<int>(i));
    // Bones of equal height keep the order of the file, so the heights 0, 2, 0 give the order 0,
    // 2, 1.
    std::stable_sort(_data->drawingOrder.begin(), _data->drawingOrder.end(),
                     [this](int a, int b) { return _heights[a] < _heights[b]; });
  }

  const XmlFile& _file;
  Ref<SkeletonData> _data;
  std::vector<float> _heights;
};

std::map<std::string, Ref<SkeletonData>, std::less<>>& known() {
  static std::map<std::string, Ref<SkeletonData>, std::less<>> instance;
  return instance;
}

// Null is remembered too, so a missing or broken file isn't tried again before forgetAll.
Ref<SkeletonData> findFile(const std::string& name) {
  auto found = known().find(name);
  if (found != known().end()) return found->second;
  XmlFile file;
  Ref<SkeletonData> data;
  if (Files::exists(name) && file.load(name)) data = Reader(file).readAll();
  return known()[name] = data;
}

}  // namespace

// Tries the full name first, then drops one ending after the other: "-skill5_2_1" looks for
// "skill5_2_1", "skill5_2" and "skill5". The pointer leads into `animations` and holds only while
// that list is unchanged.
const SkeletonAnimation* SkeletonData::findAnimation(std::string_view name) const {
  while (name.starts_with('-')) name.remove_prefix(1);
  for (const SkeletonAnimation& animation : animations)
    if (animation.name == name) return &animation;
  size_t ending = name.rfind('_');
  return ending == std::string_view::npos ? nullptr : findAnimation(name.substr(0, ending));
}

namespace SkeletonFiles {

Ref<SkeletonData> find(std::string_view path) {
  // Without ".skel", rfind returns npos and the whole path stays, so "H026" and
  // "asset/anim/H026.skel" both lead to "asset/anim/H026.xml".
  std::string name(path.substr(0, path.rfind(".skel")));
  if (name.find('/') == std::string::npos) name = std::string(kFolder) + name;
  return findFile(name + ".xml");
}

Ref<SkeletonData> getStandIn() {
  if (Ref<SkeletonData> data = findFile("asset/anim/figure.xml")) return data;
  // If the shared figure's own file is missing, figures are invisible but still play, so that no battle waits for ever.
  static const Ref<SkeletonData> kInvisible = make<SkeletonData>();
  return kInvisible;
}

// This also forgets which files were missing, so the next request looks for them again.
void forgetAll() { known().clear(); }

}  // namespace SkeletonFiles
