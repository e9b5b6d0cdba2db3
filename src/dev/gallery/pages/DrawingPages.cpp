/*
 * Fills the gallery's pages about pictures, clips and figures, and hands the finished nodes to
 * Gallery::put, which finds their places. Still pictures go through putPicture, which limits their
 * size, while clips and single figures stand in a window from makeWindow. The pages of clips,
 * drawings and scenes list the asset folders whenever they are shown, so a new file with a fitting
 * name appears without a change here.
 */
#include <algorithm>

#include "dev/gallery/Gallery.h"
#include "engine/anim/Clip.h"
#include "engine/anim/ClipLibrary.h"
#include "engine/anim/Skeleton.h"
#include "engine/files/Files.h"
#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"

namespace {

// Adds a picture, made smaller if it is larger than `most`.
void putPicture(Gallery& page, std::string_view name, Size most, std::string_view caption = {}) {
  auto image = make<Image>(name);
  // A picture of 400 by 200 with room for 100 by 100 gets the smallest of 1, 0.25 and 0.5, and
  // ends up as 100 by 50. The 1 keeps small pictures from being enlarged.
  image->setScale(std::min({1.f, most.width / image->getWidth(), most.height / image->getHeight()}));
  page.put(image, caption);
}

// Returns the names of the drawings in assets/art/ that begin like that, without ".svg".
std::vector<std::string> findDrawings(std::string_view beginning) {
  std::vector<std::string> names = Files::list("asset/art");
  std::erase_if(names,
                [&](const std::string& name) { return !name.starts_with(beginning) || !name.ends_with(".svg"); });
  // The filter above has left names that end in ".svg", so there are four characters to cut off.
  for (std::string& name : names) name.resize(name.size() - 4);
  return names;
}

// The panel's fixed size is what the gallery measures, and clipping cuts off whatever the
// animation draws beyond it, so moving content can't cover its neighbours.
Ref<Node> makeWindow(const Ref<Node>& content, Size size, Vec2 place) {
  auto window = make<Panel>(size);
  window->setPicture("bg_inner.png");
  window->setClipping(true);
  content->setPosition(place);
  window->addChild(content);
  return window;
}

}  // namespace

void showClips(Gallery& page) {
  for (const std::string& file : Files::list("asset/anim")) {
    // The folder also holds figures and stand-ins, which aren't clip libraries.
    if (Files::readText("asset/anim/" + file).value_or("").find("<Library") == std::string::npos) continue;
    // Cuts off four characters, which takes an extension of three letters and its dot for granted.
    std::string library = file.substr(0, file.size() - 4);
    std::vector<std::string> symbols = ClipLibrary::list(library);
    // A library without symbols gets no headline, as nothing would follow it.
    if (!symbols.empty()) page.beginRow(library);
    for (const std::string& symbol : symbols) {
      // A clip is named by its symbol first and its library second: "glow" in "battle" would be
      // "glow_battle".
      Ref<Clip> clip = Clip::create(symbol + "_" + library);
      clip->setScale(0.3f);
      page.put(makeWindow(clip, {205, 115}, {102, 57}), symbol);
    }
  }
}

void showDrawings(Gallery& page) {
  page.beginRow("Tinted by the words in a name; assets/art/standins.csv says which name gets which drawing");
  for (const char* color : {"white", "green", "blue", "purple", "orange", "red", "yellow", "gray"}) {
    putPicture(page, StringFormat("btn_{}_small.png", color), {92, 60}, color);
  }
  page.beginRow("The family, each in its own blue");
  // The empty beginning matches every drawing. Those for scenes and battles are left out here
  // because showScenes has them.
  for (const std::string& name : findDrawings(""))
    if (!name.starts_with("scene-") && !name.starts_with("battle-") && name != "hero")
      putPicture(page, "asset/art/" + name + ".svg", {110, 80}, name);
}

void showFigures(Gallery& page) {
  int number = 10;
  for (const char* move : {"stand", "run", "attack", "skill1", "skill2", "skill3", "hurt1", "win", "down", "getup"}) {
    // Numbers divisible by 4 take the other letter: the moves start at H010, and "attack" falls to
    // M012 and "hurt1" to M016.
    std::string model = StringFormat("{}0{}", number % 4 ? "H" : "M", number);
    ++number;
    Ref<Skeleton> figure = Skeleton::create("asset/anim/" + model + ".skel");
    figure->play(move, true);
    figure->setScale(0.6f);
    page.put(makeWindow(figure, {205, 210}, {102, 14}), StringFormat("{}: {}", model, move));
  }
}

void showPortraits(Gallery& page) {
  page.beginRow("One drawing, by the model's look");
  for (int i = 1; i <= 5; ++i)
    putPicture(page, StringFormat("portraitpic_H00{}.png", i), {160, 200}, StringFormat("H00{}", i));
  page.beginRow("The same models as heads and as figures");
  for (int i = 1; i < 38; ++i) {
    // Writes the number with three digits, and every eighth model from 7 on begins with M: 7 gives
    // M007, 8 gives H008 and 15 gives M015.
    std::string model = StringFormat("{}0{}{}", i % 8 == 7 ? "M" : "H", i / 10, i % 10);
    auto pair = make<Node>();
    // The size is set by hand, since put reserves room by the node's own box and not by the head
    // and figure inside it.
    pair->setContentSize({190, 130});
    auto head = make<Image>("tx_portraitpic_" + model + ".png");
    head->setPosition(52, 60);
    pair->addChild(head);
    Ref<Skeleton> figure = Skeleton::create("asset/anim/" + model + ".skel");
    figure->play("stand", true);
    figure->setScale(0.42f);
    figure->setPosition(145, 4);
    pair->addChild(figure);
    page.put(pair, model);
  }
}

void showScenes(Gallery& page) {
  for (const char* kind : {"battle-", "scene-"})
    for (const std::string& name : findDrawings(kind)) putPicture(page, "asset/art/" + name + ".svg", {286, 176}, name);
}

// If the layout came back as null, put would skip it and the page would stay empty.
void showWidgets(Gallery& page) { page.put(Layouts::load("asset/ui/dev/gallery_widgets.csb")); }
