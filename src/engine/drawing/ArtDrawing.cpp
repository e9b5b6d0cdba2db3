#include "engine/drawing/ArtDrawing.h"

#include <map>
#include <pugixml.hpp>
#include <sstream>
#include <utility>
#include <vector>

#include "engine/anim/ModelLook.h"
#include "engine/drawing/ArtTint.h"
#include "engine/drawing/ColorText.h"
#include "engine/drawing/PlaceLight.h"
#include "engine/files/XmlFile.h"
#include "foundation/EventType.h"
#include "foundation/Format.h"
#include "foundation/Split.h"

namespace {

using Colors = std::map<std::string, std::string, std::less<>>;

// Returns a colour in the shadow. Shadows keep some colour: they are warm on skin, and cool on hair and cloth.
std::string dimmed(Color color, float red, float green, float blue) {
  color.r *= red;
  color.g *= green;
  color.b *= blue;
  return writeColor(color);
}

// Returns a darker colour. The stronger a channel, the more of it stays, so that blond turns golden instead of grey.
std::string deepened(Color color) {
  auto kept = [](float channel) { return 0.52f + 0.32f * channel / 255; };
  return dimmed(color, kept(color.r), kept(color.g) - 0.03f, kept(color.b) + 0.06f);
}

Colors makeColors(const ArtChoice& choice, const ModelLook& look) {
  return {
      {"#4a8fe8", writeColor(choice.tint)},
      {"#8fc3ff", writeColor(shade(choice.tint, 0.4f))},
      {"#dff0ff", writeColor(shade(choice.tint, 0.8f))},
      {"#2b5fb8", writeColor(shade(choice.tint, -0.3f))},
      {"#16305f", writeColor(shade(choice.tint, -0.65f))},
      {"#fbdcc0", writeColor(look.skin)},
      {"#ffeedd", writeColor(shade(look.skin, 0.5f))},
      {"#eeb99a", dimmed(look.skin, 0.95f, 0.81f, 0.78f)},
      {"#8a4a3a", dimmed(look.skin, 0.52f, 0.32f, 0.3f)},
      {"#6b4226", writeColor(look.hair)},
      {"#9c6b45", writeColor(shade(look.hair, 0.4f))},
      {"#47291a", deepened(look.hair)},
      {"#2a1810", dimmed(look.hair, 0.34f, 0.28f, 0.4f)},
      {"#3f9b7c", writeColor(look.eyes)},
      {"#d8f2e6", writeColor(shade(look.eyes, 0.8f))},
      {"#1d4a3a", writeColor(shade(look.eyes, -0.65f))},
      {"#d6453d", writeColor(look.cloth)},
      {"#f07a6a", writeColor(shade(look.cloth, 0.3f))},
      {"#9c2a2c", deepened(look.cloth)},
      {"#4a1418", dimmed(look.cloth, 0.3f, 0.26f, 0.38f)},
      {"#ffd766", writeColor(look.trim)},
      {"#d39a2c", writeColor(shade(look.trim, -0.25f))},
  };
}

class ArtMaker {
 public:
  ArtMaker(const ArtChoice& choice, std::string_view view)
      : _name(choice.name),
        _view(view.empty() ? "whole" : view),
        _look(lookOfModel(choice.name, choice.skin)),
        _colors(makeColors(choice, _look)) {
    if (!choice.face.empty()) _look.face = choice.face;
    if (!choice.weapon.empty()) _look.weapon = choice.weapon;
  }

  void change(pugi::xml_node node) {
    pickOne(node);
    for (pugi::xml_attribute attribute : node.attributes()) {
      if (auto found = _colors.find(std::string_view(attribute.value())); found != _colors.end())
        attribute = found->second.c_str();
    }
    widen(node);
    for (pugi::xml_node child = node.first_child(); child;) {
      const pugi::xml_node part = std::exchange(child, child.next_sibling());
      if (isWanted(part))
        change(part);
      else
        node.remove_child(part);
    }
  }

 private:
  bool isWanted(pugi::xml_node node) const {
    const pugi::xml_attribute words = node.attribute("data-for");
    return !words || std::ranges::any_of(split(words.value(), " "),
                                         [&](const std::string& word) { return word == _view || _look.has(word); });
  }

  // Stretches the part sideways if its attribute says so for the model's look: `data-breadth="man 1.2 monster 1.3"`.
  void widen(pugi::xml_node node) const {
    const pugi::xml_attribute breadths = node.attribute("data-breadth");
    if (!breadths) return;
    const std::vector<std::string> words = split(breadths.value(), " ");
    pugi::xml_attribute transform = node.attribute("transform");
    for (size_t i = 0; i + 1 < words.size(); i += 2)
      if (_look.has(words[i])) transform = StringFormat("{} scale({} 1)", transform.value(), words[i + 1]).c_str();
  }

  // Keeps one group of those inside `<g id="pick-...">`, chosen by the picture's name.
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

  size_t numberOf(std::string_view part) const {
    if (part == "step") return lastDigit();
    return EventType::hashOf(std::string(part) + _name) >> 7;
  }

  size_t lastDigit() const {
    size_t place = _name.find_last_of("0123456789");
    return place == std::string::npos ? 0 : _name[place] - '0';
  }

  std::string _name;
  std::string_view _view;
  ModelLook _look;
  Colors _colors;
};

// Makes the picture show only what lies inside the rectangle with that id.
void cutTo(const XmlFile& file, std::string_view view) {
  pugi::xml_node root = file.getRoot(), frame = root.find_child_by_attribute("id", std::string(view).c_str());
  if (!frame) return file.complain(root, "no view \"" + std::string(view) + "\" in this drawing");
  std::string box = std::string(frame.attribute("x").value()) + " " + frame.attribute("y").value() + " " +
                    frame.attribute("width").value() + " " + frame.attribute("height").value();
  root.remove_attribute("viewBox");
  root.append_attribute("viewBox") = box.c_str();
  for (const char* side : {"width", "height"}) {
    root.remove_attribute(side);
    root.append_attribute(side) = frame.attribute(side).as_float() * frame.attribute("data-scale").as_float(1);
  }
  if (const pugi::xml_attribute width = frame.attribute("stroke-width"))
    for (pugi::xml_node layer : root.children("g")) layer.attribute("stroke-width") = width.value();
}

void fillInOtherDrawings(pugi::xml_node root, const ArtChoice& choice);

bool loadArt(XmlFile& file, const std::string& name, std::string_view view, const ArtChoice& choice) {
  if (!file.load(name.starts_with("asset/") ? name : "asset/art/" + name)) return false;
  pugi::xml_node root = file.getRoot();
  ArtMaker(choice, view).change(root);
  if (std::string_view(root.attribute("class").value()) == "place") lightPlace(root, choice.tint);
  fillInOtherDrawings(root, choice);
  return true;
}

// Puts a mark before all ids of a drawing. Two people in one picture mustn't share their gradients.
void markArtIds(pugi::xml_node node, const std::string& mark) {
  constexpr std::string_view kLink = "url(#";
  for (pugi::xml_attribute attribute : node.attributes()) {
    const std::string_view value = attribute.value();
    if (std::string_view(attribute.name()) == "id")
      attribute = (mark + attribute.value()).c_str();
    else if (value.starts_with(kLink))
      attribute = std::string(value).insert(kLink.size(), mark).c_str();
  }
  for (pugi::xml_node child : node.children()) markArtIds(child, mark);
}

// Replaces each `<use href="hero.svg" id="H002"/>` directly under the drawing's root by a group with the drawing
// "hero.svg" in the look of the model H002, or of the whole picture's model if there is no id. `data-tint` sets the
// drawing's own tint, or the light of a place. With an id, `data-skin`, `data-face` and `data-weapon` set the person's
// skin, face and weapon.
void fillInOtherDrawings(pugi::xml_node root, const ArtChoice& choice) {
  int count = 0;
  while (pugi::xml_node use = root.child("use")) {
    use.set_name("g");
    const pugi::xml_attribute name = use.attribute("id");
    ArtChoice own = choice;
    if (name)
      own = {choice.tint, name.value(), use.attribute("data-skin").value(), use.attribute("data-face").value(),
             use.attribute("data-weapon").value()};
    if (const std::optional<Color> tint = parseColor(use.attribute("data-tint").value())) own.tint = *tint;
    XmlFile other;
    if (!loadArt(other, use.attribute("href").value(), {}, own)) continue;
    if (++count > 1) markArtIds(other.getRoot(), StringFormat("use{}-", count));
    for (pugi::xml_node part : other.getRoot().children()) use.append_copy(part);
  }
}

}  // namespace

std::optional<std::string> makeArt(std::string_view drawing, std::string_view view, const ArtChoice& choice) {
  XmlFile file;
  if (!loadArt(file, std::string(drawing) + ".svg", view, choice)) return std::nullopt;
  if (!view.empty()) cutTo(file, view);
  std::ostringstream text;
  file.getRoot().print(text, "", pugi::format_raw);
  return text.str();
}
