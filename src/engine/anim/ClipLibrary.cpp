#include "engine/anim/ClipLibrary.h"

#include <cmath>
#include <map>
#include <optional>

#include "engine/files/Files.h"
#include "engine/files/XmlFile.h"
#include "foundation/Log.h"
#include "foundation/Split.h"

namespace {

using Symbols = std::map<std::string, Ref<ClipSymbol>, std::less<>>;

std::map<std::string, Symbols, std::less<>>& libraries() {
  static std::map<std::string, Symbols, std::less<>> instance;
  return instance;
}

// Reads the pose of a key, or the one that a layer's own line sets for all its keys. Values that aren't written stay as
// in `before`.
Pose readPose(const XmlFile& file, pugi::xml_node at, const Pose& before) {
  Pose pose;
  pose.at = file.readPair(at, "at", before.at);
  pose.scale = file.readPair(at, "scale", before.scale);
  pose.skew = file.readPair(at, "skew", before.skew);
  pose.rotation = file.readNumber(at, "rot", before.rotation);
  pose.opacity = file.readNumber(at, "opacity", before.opacity);
  // The colour of a text is that of its letters, and no part of the pose.
  if (at.name() != std::string_view("Text")) pose.color = file.readColor(at, "color", before.color);
  pose.isShown = file.readFlag(at, "show", before.isShown);
  return pose;
}

Track readTrack(const XmlFile& file, pugi::xml_node layer) {
  Track track;
  PoseKey key{.frame = 1, .pose = readPose(file, layer, {})};
  for (pugi::xml_node line : layer.children()) {
    if (std::string_view(line.name()) != "Key") {
      file.complain(line, StringFormat("unknown element <{}> in <{}>", line.name(), layer.name()));
      continue;
    }
    file.expectOnly(line, {"f", "at", "scale", "rot", "skew", "opacity", "color", "show", "image", "ease"});
    key.frame = file.readNumber(line, "f", 1);
    key.pose = readPose(file, line, key.pose);
    key.picture = line.attribute("image").value();
    key.ease = Ease::kLinear;
    if (pugi::xml_attribute ease = line.attribute("ease"); ease && !parseEase(ease.value(), key.ease))
      file.complain(line, StringFormat("unknown ease \"{}\"", ease.value()));
    track.addKey(key);
  }
  if (track.getKeys().empty()) track.addKey(key);
  return track;
}

ClipLayer readLayer(const XmlFile& file, pugi::xml_node at) {
  ClipLayer layer{.line = at};
  layer.copies = std::clamp(static_cast<int>(file.readNumber(at, "copies", 1)), 1, 64);
  layer.turn = file.readNumber(at, "turn");
  layer.delay = file.readNumber(at, "delay");
  layer.track = readTrack(file, at);
  return layer;
}

Ref<ClipSymbol> readSymbol(const std::shared_ptr<const XmlFile>& source, pugi::xml_node at, float framesPerSecond) {
  const XmlFile& file = *source;
  file.expectOnly(at, {"name", "frames", "fps", "size"});
  Ref<ClipSymbol> symbol = make<ClipSymbol>();
  symbol->file = source;
  symbol->framesPerSecond = std::max(1.f, file.readNumber(at, "fps", framesPerSecond));
  symbol->size = file.readSize(at, "size");
  float lastFrame = 1;
  for (pugi::xml_node line : at.children()) {
    std::string_view element = line.name();
    if (element == "Label") {
      file.expectOnly(line, {"name", "from", "to"});
      int from = static_cast<int>(file.readNumber(line, "from", 1));
      int to = static_cast<int>(file.readNumber(line, "to", from));
      symbol->labels.push_back({line.attribute("name").value(), from, to});
      lastFrame = std::max(lastFrame, float(to));
    } else if (element == "Script") {
      file.expectOnly(line, {"f", "text"});
      symbol->scripts.push_back({static_cast<int>(file.readNumber(line, "f", 1)), line.attribute("text").value()});
    } else if (line.type() == pugi::node_element) {
      const ClipLayer& layer = symbol->layers.emplace_back(readLayer(file, line));
      lastFrame = std::max(lastFrame, layer.track.getKeys().back().frame + layer.delay * (layer.copies - 1));
    }
  }
  symbol->frames = std::max(1, static_cast<int>(file.readNumber(at, "frames", std::ceil(lastFrame))));
  return symbol;
}

Symbols readLibrary(std::string_view library) {
  std::string name = StringFormat("asset/anim/{}.xml", library);
  Symbols symbols;
  auto file = std::make_shared<XmlFile>();
  if (!Files::exists(name) || !file->load(name)) return symbols;
  pugi::xml_node root = file->getRoot();
  file->expectOnly(root, {"fps"});
  float framesPerSecond = file->readNumber(root, "fps", 24);
  for (pugi::xml_node at : root.children()) {
    if (std::string_view(at.name()) != "Symbol")
      file->complain(at, StringFormat("unknown element <{}> in a clip library", at.name()));
    else
      symbols[at.attribute("name").value()] = readSymbol(file, at, framesPerSecond);
  }
  return symbols;
}

const Symbols& findLibrary(std::string_view name) {
  auto found = libraries().find(name);
  if (found == libraries().end()) found = libraries().emplace(name, readLibrary(name)).first;
  return found->second;
}

// Clips without a file whose name contains one of the words show this clip instead.
struct StandIn {
  std::vector<std::string> words;
  std::string clip;
};

std::optional<std::vector<StandIn>>& standIns() {
  static std::optional<std::vector<StandIn>> instance;
  return instance;
}

std::vector<StandIn> readStandIns() {
  std::vector<StandIn> all;
  for (const std::string& name : Files::listWithAdditions("asset/anim/standins.xml")) {
    XmlFile file;
    if (!file.load(name)) continue;
    for (pugi::xml_node line : file.getRoot().children("StandIn")) {
      file.expectOnly(line, {"words", "clip"});
      all.push_back({split(line.attribute("words").value(), " "), line.attribute("clip").value()});
    }
  }
  return all;
}

}  // namespace

namespace ClipLibrary {

Ref<ClipSymbol> find(std::string_view clipName) {
  // A name without "_" is that of the symbol and of its library.
  size_t mark = clipName.find('_');
  std::string_view symbol = clipName.substr(0, mark);
  std::string_view library = mark == std::string_view::npos ? clipName : clipName.substr(mark + 1);
  const Symbols& symbols = findLibrary(library);
  auto found = symbols.find(symbol);
  return found == symbols.end() ? nullptr : found->second;
}

std::string findInLanguage(std::string_view clipName) {
  size_t mark = clipName.find('_');
  if (Files::getLanguagePrefix().empty() || mark == clipName.npos) return std::string(clipName);
  std::string copy = std::string(clipName).insert(mark + 1, Files::getLanguagePrefix());
  return find(copy) ? copy : std::string(clipName);
}

std::vector<std::string> list(std::string_view library) {
  std::vector<std::string> names;
  for (const auto& [name, symbol] : findLibrary(library)) names.push_back(name);
  return names;
}

Ref<ClipSymbol> findStandIn(std::string_view clipName) {
  static const Ref<ClipSymbol> kEmpty = make<ClipSymbol>();
  if (clipName.empty()) return kEmpty;
  if (!standIns()) standIns() = readStandIns();
  for (const StandIn& standIn : *standIns())
    for (const std::string& word : standIn.words)
      if (clipName.find(word) != std::string_view::npos)
        if (Ref<ClipSymbol> symbol = find(standIn.clip)) return symbol;
  return kEmpty;
}

void forgetAll() {
  libraries().clear();
  standIns().reset();
}

}  // namespace ClipLibrary
