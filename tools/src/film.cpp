// Draws clips and figures as film strips, to look at them while drawing:
//   film out.png H026 H026:attack H026:win     a row each, from the first frame to the last
//   film out.png gxhd_gongxihuode              nine large pictures of one thing
//   film out.png crowd                         the heroes side by side: figure, portrait and head
//   film out.png cast                          the same of all other models
#include <algorithm>
#include <cstdio>
#include <string>
#include <vector>

#include "database/DataReader.h"
#include "engine/anim/Clip.h"
#include "engine/anim/Skeleton.h"
#include "engine/nodes/Image.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/base/text/Strings.h"

namespace {

constexpr float kWidth = 1500;

// Clips and figures inside a clip play by themselves. Puts each of them where it is after that many frames.
void advanceInside(const Node& node, int frames) {
  for (const Ref<Node>& child : node.getChildren()) {
    if (auto* clip = dynamic_cast<Clip*>(child.get()))
      clip->stopAt(static_cast<float>(1 + frames % clip->getTotalFrames()));
    if (auto* figure = dynamic_cast<Skeleton*>(child.get()))
      figure->stopAt(figure->getAnimation(), frames % std::max(1, figure->getFrameCount(figure->getAnimation())));
    advanceInside(*child, frames);
  }
}

// Makes what the name means: "H026:attack" is a figure, "symbol_library" a clip. `progress` runs from 0 to 1.
Ref<Node> makeContent(const std::string& what, float progress, Size room) {
  size_t colon = what.find(':');
  if (colon != std::string::npos || (what.size() == 4 && std::isdigit(what[3]))) {
    std::string animation = colon == std::string::npos ? "stand" : what.substr(colon + 1);
    Ref<Skeleton> figure = Skeleton::create("asset/anim/" + what.substr(0, colon) + ".skel");
    figure->stopAt(animation, static_cast<int>(progress * static_cast<float>(figure->getFrameCount(animation) - 1)));
    figure->setScale(room.height / 330);
    figure->setPosition(room.width / 2, room.height * 0.08f);
    return figure;
  }
  Ref<Clip> clip = Clip::create(what);
  clip->stopAt(1 + progress * static_cast<float>(clip->getTotalFrames() - 1));
  advanceInside(*clip, clip->getCurrentFrame() - 1);
  clip->setPosition(room.width / 2, room.height / 2);
  clip->setScale(
      std::min({1.f, room.width / std::max(1.f, clip->getWidth()), room.height / std::max(1.f, clip->getHeight())}));
  return clip;
}

Ref<Panel> makeCell(Size room, Vec2 place, const Ref<Node>& content) {
  auto cell = make<Panel>(Size{room.width - 4, room.height - 4});
  cell->setClipping(true);
  cell->setBackgroundColor(Color::hex(0x5b6f9e));
  cell->setPosition(place);
  cell->addChild(content);
  return cell;
}

std::vector<std::string> listModels(bool wantsHeroes) {
  std::vector<std::string> models;
  for (const auto& [id, model] : DataReader::getDataTable("BattleModel").entries()) {
    const bool isHero = !DataReader::getRecordById("HeroBase", model["Animation"].asText()).isNothing();
    if (isHero == wantsHeroes) models.push_back(id.substr(std::string_view("Model_").size()));
  }
  return models;
}

// Draws a model's portrait, head and figure side by side, 300 points wide and 250 high.
Ref<Node> makeLooks(const std::string& model) {
  auto looks = make<Node>();
  auto addPicture = [&](std::string_view kind, float scale, Vec2 place) {
    auto picture = make<Image>(StringFormat("asset/heros/{0}/{1}_{0}.png", model, kind));
    picture->setScale(scale);
    picture->setPosition(place);
    looks->addChild(picture);
  };
  addPicture("portraitpic", 0.35f, {98, 122});
  addPicture("tx_portraitpic", 0.7f, {256, 208});
  Ref<Skeleton> figure = Skeleton::create("asset/anim/" + model + ".skel");
  figure->setScale(0.52f);
  figure->setPosition(236, 8);
  looks->addChild(figure);
  return looks;
}

}  // namespace

int main(int count, char** arguments) {
  std::vector<std::string> names(arguments + std::min(count, 2), arguments + count);
  if (names.empty()) {
    std::fprintf(stderr, "film OUT.png NAME...   (H026, H026:attack, gxhd_gongxihuode, crowd, cast)\n");
    return 2;
  }
  const bool isCrowd = names[0] == "crowd" || names[0] == "cast", isAlone = names.size() == 1 && !isCrowd;
  if (isCrowd) names = listModels(names[0] == "crowd");
  const int things = static_cast<int>(names.size());
  const int columns = isAlone ? 3 : isCrowd ? 5 : 10, rows = isAlone ? 3 : isCrowd ? (things + 4) / 5 : things;
  const Size room{kWidth / static_cast<float>(columns), isAlone ? 320.f : isCrowd ? 250.f : 200.f};
  Stage::open({.back = StageBack::kMemory,
               .frameWidth = static_cast<int>(kWidth),
               .frameHeight = static_cast<int>(static_cast<float>(rows) * room.height)});
  Layouts::setTextSource([](std::string_view key) { return Strings::get(key); });
  // One point of the sheet is one pixel of the picture, whatever size the stage was designed for.
  auto scene = make<Node>();
  auto sheet = make<Node>();
  sheet->setScale(Stage::getWindowSize().width / kWidth);
  scene->addChild(sheet);
  for (int i = 0; i < (isCrowd ? things : columns * rows); ++i) {
    int row = i / columns, column = i % columns;
    float progress = isAlone ? static_cast<float>(i) / 8 : static_cast<float>(column) / 9;
    Vec2 place{static_cast<float>(column) * room.width, static_cast<float>(rows - 1 - row) * room.height};
    sheet->addChild(
        makeCell(room, place, isCrowd ? makeLooks(names[i]) : makeContent(names[isAlone ? 0 : row], progress, room)));
  }
  Stage::replaceScene(scene);
  Stage::step(0);
  bool isSaved = Stage::saveScreenshot(arguments[1]);
  Stage::close();
  return isSaved ? 0 : 1;
}
