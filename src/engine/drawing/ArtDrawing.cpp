#include "engine/drawing/ArtDrawing.h"

#include <cstdio>
#include <map>
#include <pugixml.hpp>
#include <sstream>
#include <vector>

#include "engine/anim/ModelLook.h"
#include "engine/drawing/ArtTint.h"
#include "engine/drawing/PlaceLight.h"
#include "engine/files/XmlFile.h"
#include "foundation/EventType.h"

namespace {

std::string toText(Color color) {
  char text[8];
  std::snprintf(text, sizeof text, "#%02x%02x%02x", int(color.r + 0.5f), int(color.g + 0.5f), int(color.b + 0.5f));
  return text;
}

using Colors = std::map<std::string, std::string, std::less<>>;

Colors makeColors(const ArtChoice& choice, const ModelLook& look) {
  return {
      {"#4a8fe8", toText(choice.tint)},
      {"#8fc3ff", toText(shade(choice.tint, 0.4f))},
      {"#dff0ff", toText(shade(choice.tint, 0.8f))},
      {"#2b5fb8", toText(shade(choice.tint, -0.3f))},
      {"#16305f", toText(shade(choice.tint, -0.65f))},
      {"#fbdcc0", toText(look.skin)},
      {"#ffeedd", toText(shade(look.skin, 0.5f))},
      {"#eeb99a", toText(shade(look.skin, -0.16f))},
      {"#6b4226", toText(look.hair)},
      {"#9c6b45", toText(shade(look.hair, 0.25f))},
      {"#47291a", toText(shade(look.hair, -0.3f))},
      {"#3f9b7c", toText(look.eyes)},
      {"#d8f2e6", toText(shade(look.eyes, 0.8f))},
      {"#1d4a3a", toText(shade(look.eyes, -0.65f))},
      {"#d6453d", toText(look.cloth)},
      {"#f07a6a", toText(shade(look.cloth, 0.3f))},
      {"#9c2a2c", toText(shade(look.cloth, -0.28f))},
      {"#ffd766", toText(look.trim)},
      {"#d39a2c", toText(shade(look.trim, -0.25f))},
  };
}

class ArtMaker {
 public:
  explicit ArtMaker(const ArtChoice& choice)
      : _name(choice.name), _look(lookOfModel(choice.name)), _colors(makeColors(choice, _look)) {}

  void change(pugi::xml_node node) {
    pickOne(node);
    for (pugi::xml_attribute attribute : node.attributes()) {
      if (auto found = _colors.find(std::string_view(attribute.value())); found != _colors.end())
        attribute = found->second.c_str();
    }
    for (pugi::xml_node child : node.children()) change(child);
  }

 private:
  // Keeps one group of those inside `<g id="pick-...">`.
  void pickOne(pugi::xml_node node) {
    constexpr std::string_view kPick = "pick-";
    std::string_view id = node.attribute("id").value();
    if (!id.starts_with(kPick)) return;
    std::vector<pugi::xml_node> groups(node.begin(), node.end());
    std::erase_if(groups, [](pugi::xml_node child) { return child.type() != pugi::node_element; });
    if (groups.empty()) return;
    size_t chosen = numberOf(id.substr(kPick.size())) % groups.size();
    for (size_t i = 0; i < groups.size(); ++i) {
      if (i == chosen) {
        groups[i].remove_attribute("display");
      } else {
        node.remove_child(groups[i]);
      }
    }
  }

  // "hair" and "hair.back" pick alike.
  size_t numberOf(std::string_view part) const {
    part = part.substr(0, part.find('.'));
    if (part == "build") return _look.has("woman");
    if (part == "body") return _look.has("monster") ? 2 : _look.has("woman");
    if (part == "extra") return _look.has("glasses") ? 2 : 0;
    if (part == "hair") return EventType::hashOf(_look.style);
    if (part == "face") return EventType::hashOf(_look.face);
    if (part == "outfit") return EventType::hashOf(_look.outfit);
    if (part == "step") return lastDigit();
    return EventType::hashOf(std::string(part) + _name) >> 7;
  }

  size_t lastDigit() const {
    size_t place = _name.find_last_of("0123456789");
    return place == std::string::npos ? 0 : _name[place] - '0';
  }

  std::string _name;
  ModelLook _look;
  Colors _colors;
};

// The picture shows only what lies inside the rectangle of that id.
void cutTo(const XmlFile& file, std::string_view view) {
  pugi::xml_node root = file.getRoot(), frame = root.find_child_by_attribute("id", std::string(view).c_str());
  if (!frame) return file.complain(root, "no view \"" + std::string(view) + "\" in this drawing");
  std::string box = std::string(frame.attribute("x").value()) + " " + frame.attribute("y").value() + " " +
                    frame.attribute("width").value() + " " + frame.attribute("height").value();
  root.remove_attribute("viewBox");
  root.append_attribute("viewBox") = box.c_str();
  for (const char* side : {"width", "height"}) {
    root.remove_attribute(side);
    root.append_attribute(side) = frame.attribute(side).value();
  }
}

bool loadArt(XmlFile& file, const std::string& name, const ArtChoice& choice) {
  if (!file.load("asset/art/" + name)) return false;
  pugi::xml_node root = file.getRoot();
  ArtMaker(choice).change(root);
  if (std::string_view(root.attribute("class").value()) == "place") lightPlace(root, choice.tint);
  return true;
}

// `<use href="hero.svg" id="H002"/>` becomes a group with that drawing in it, as it is made for that name.
void fillInOtherDrawings(pugi::xml_node root, Color tint) {
  while (pugi::xml_node use = root.child("use")) {
    use.set_name("g");
    XmlFile other;
    if (!loadArt(other, use.attribute("href").value(), {tint, use.attribute("id").value()})) continue;
    for (pugi::xml_node part : other.getRoot().children()) use.append_copy(part);
  }
}

}  // namespace

std::optional<std::string> makeArt(std::string_view drawing, std::string_view view, const ArtChoice& choice) {
  XmlFile file;
  if (!loadArt(file, std::string(drawing) + ".svg", choice)) return std::nullopt;
  fillInOtherDrawings(file.getRoot(), choice.tint);
  if (!view.empty()) cutTo(file, view);
  std::ostringstream text;
  file.getRoot().print(text, "", pugi::format_raw);
  return text.str();
}
