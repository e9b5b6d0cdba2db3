// Draws clips and figures as film strips, to look at while drawing them:
//   film out.png H026 H026:attack H026:win     a row each, from the first frame to the last
//   film out.png shakeChoose_tabbtnshake
//   film out.png crowd                         thirty heroes and ten monsters side by side
#include <cstdio>
#include <string>

#include "engine/Clip.h"
#include "engine/Image.h"
#include "engine/Skeleton.h"
#include "engine/Stage.h"
#include "engine/Text.h"

namespace {

constexpr int kColumns = 10;
constexpr float kCellWidth = 150, kFigureHeight = 190;

// "H026:attack" is a figure, "symbol_library" a clip.
Ref<Node> makeCell(const std::string& what, float progress) {
  size_t colon = what.find(':');
  if (what.find('_') == std::string::npos || colon != std::string::npos) {
    std::string animation = colon == std::string::npos ? "stand" : what.substr(colon + 1);
    Ref<Skeleton> figure = Skeleton::create("asset/anim/" + what.substr(0, colon) + ".skel");
    figure->stopAt(animation, static_cast<int>(progress * static_cast<float>(figure->getFrameCount(animation) - 1)));
    figure->setScale(0.58f);
    return figure;
  }
  Ref<Clip> clip = Clip::create(what);
  clip->stopAt(1 + progress * static_cast<float>(clip->getTotalFrames() - 1));
  clip->setPosition(0, kFigureHeight / 2);
  float widest = std::max(clip->getWidth() / kCellWidth, clip->getHeight() / kFigureHeight);
  if (widest > 1) clip->setScale(1 / widest);
  return clip;
}

void addCrowd(Node& sheet, float width) {
  for (int i = 0; i < 40; ++i) {
    char name[8];
    std::snprintf(name, sizeof name, "%c%03d", i < 30 ? 'H' : 'M', i + 1);
    Ref<Skeleton> figure = Skeleton::create(std::string("asset/anim/") + name + ".skel");
    figure->setScale(0.8f);
    figure->setPosition((static_cast<float>(i % 10) + 0.5f) * width / 10, 20 + static_cast<float>(3 - i / 10) * 260);
    sheet.addChild(figure);
  }
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 3) {
    std::fprintf(stderr, "film OUT.png NAME...   (H026, H026:attack, shakeChoose_tabbtnshake)\n");
    return 2;
  }
  bool isCrowd = std::string(arguments[2]) == "crowd";
  int rows = isCrowd ? 5 : count - 2;
  Stage::open({.back = StageBack::kMemory,
               .frameWidth = static_cast<int>(kColumns * kCellWidth),
               .frameHeight = static_cast<int>(rows * (kFigureHeight + 20))});
  Ref<Panel> scene = make<Panel>(Stage::getWindowSize());
  scene->setBackgroundColor(Color::hex(0x5b6f9e));
  // Whatever the stage's design size, a pixel of the picture is a point here.
  Ref<Node> sheet = make<Node>();
  sheet->setScale(Stage::getWindowSize().width / (kColumns * kCellWidth));
  scene->addChild(sheet);
  if (isCrowd) addCrowd(*sheet, kColumns * kCellWidth);
  for (int row = 0; row < rows && !isCrowd; ++row) {
    float floor = static_cast<float>(rows - 1 - row) * (kFigureHeight + 20) + 12;
    for (int column = 0; column < kColumns; ++column) {
      Ref<Node> cell = makeCell(arguments[row + 2], static_cast<float>(column) / (kColumns - 1));
      cell->setPosition(cell->getPosition() + Vec2{(static_cast<float>(column) + 0.5f) * kCellWidth, floor});
      sheet->addChild(cell);
    }
  }
  Stage::replaceScene(scene);
  Stage::step(0);
  bool saved = Stage::saveScreenshot(arguments[1]);
  Stage::close();
  return saved ? 0 : 1;
}
