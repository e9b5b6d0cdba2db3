// Measures what the 2D layer costs in processor time, beside a bare SDL2 program that draws the same things:
//   build/bin/bench_engine
#include <SDL.h>

#include <chrono>
#include <cstdio>
#include <string>
#include <vector>

#include "bench/ResidentMemory.h"
#include "bench/ThreadTime.h"
#include "engine/drawing/PixelPicture.h"
#include "engine/drawing/TextImage.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/stage/Stage.h"
#include "foundation/Utf8.h"
#include "qel/assets/icons/IconGroupWidget.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/PopupNormalWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/game/QelGame.h"
#include "qel/base/game/QelGameContext.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/base/view/ViewEvents.h"
#include "vosk/ModuleRecord.h"

namespace {

constexpr int kPictures = 1000, kLabels = 200, kFrames = 300;
constexpr float kFrameSeconds = 1 / 30.f;

// Ten uncounted frames come first, so work done only once, such as making a label's image, stays
// out of the mean over kFrames.
template <class Frame>
double msPerFrame(Frame frame) {
  for (int i = 0; i < 10; ++i) frame();
  double start = threadMs();
  for (int i = 0; i < kFrames; ++i) frame();
  return (threadMs() - start) / kFrames;
}

// The 1000 pictures share 40 files, so each file is shown 25 times.
std::string pictureName(int i) { return "asset/items/thing" + std::to_string(i % 40) + ".png"; }
// 37 and 1000 share no factor, so the numbers repeat only after 1000 labels: 27 gives 999, 28
// gives 36. All kLabels texts differ.
std::string labelText(int i) { return "Hero " + std::to_string(i * 37 % 1000) + " 勇者"; }
// Scatters things without chance, so both programs put thing i at the same place: thing 10 comes
// to 230, 130.
Vec2 placeOf(int i) { return {float(i * 131 % 1080), float(i * 71 % 580)}; }
// Gives -27 to 27 across and -24 to 24 up or down. Thing 17 gets 0, 0 and stays where it is, as
// does every 35th after it.
Vec2 wayOf(int i) { return {float(i % 7 * 9 - 27), float(i % 5 * 12 - 24)}; }

TextLook labelLook() {
  TextLook look;
  look.gradient = {Color::hex(0xffffff), Color::hex(0xfff478)};
  look.outline = {Color::hex(0x9f3400, 127.5), 2};
  return look;
}

// `change` runs last on a node, after its place and movement are set, and may be null. The stage
// must be open, since the panel takes its size from the window.
Ref<Node> makeCrowd(void (*change)(Node&, int)) {
  auto scene = make<Panel>(Stage::getWindowSize());
  scene->setBackgroundColor(Color::hex(0x204060));
  auto add = [&](const Ref<Node>& node, int i) {
    // With the added 48, places reach at most 1127 across and 627 up, within a window of 1136 by
    // 640.
    node->setPosition(placeOf(i) + Vec2{48, 48});
    scene->addChild(node);
    // The second move undoes the first, so a node is back at its start after two seconds and
    // doesn't drift however long it runs.
    node->runAction(act::repeatForever(act::sequence({act::moveBy(1, wayOf(i)), act::moveBy(1, wayOf(i) * -1)})));
    if (change) change(*node, i);
  };
  // Pictures go in before labels, the same order as in measureBareSdl, so labels lie on top in
  // both. The labels count from 0 again and share the places of the first 200 pictures.
  for (int i = 0; i < kPictures; ++i) add(make<Image>(pictureName(i)), i);
  for (int i = 0; i < kLabels; ++i) {
    auto label = make<Text>(labelText(i), 24);
    label->setLook(labelLook());
    add(label, i);
  }
  return scene;
}

// Opens and closes a stage of its own, so no stage may be open when it is called.
double measureEngine(StageBack back, void (*change)(Node&, int) = nullptr) {
  Stage::open({.back = back});
  Stage::replaceScene(makeCrowd(change));
  double result = msPerFrame([] { Stage::step(kFrameSeconds); });
  // Only the plain crowd is saved, so the tinted, scaled and turning runs don't overwrite the
  // picture. It is saved after the measuring, so it costs no counted time.
  if (back == StageBack::kMemory && !change) Stage::saveScreenshot("build/bench_engine.png");
  Stage::close();
  return result;
}

// Makes an SDL texture of our pixels. Our colours are multiplied by their alpha, those of SDL aren't.
SDL_Texture* makeTexture(SDL_Renderer* renderer, const Pixels& pixels) {
  // Copies the pixels in one piece, which needs rows that follow each other without gaps.
  std::vector<uint32_t> straight(pixels.row(0), pixels.row(0) + pixels.width() * pixels.height());
  for (uint32_t& pixel : straight) {
    uint32_t alpha = pixel >> 24, result = alpha << 24;
    // Divides each colour by the alpha: 64 at alpha 128 becomes 64 * 255 / 128 = 127. At alpha 0
    // the loop is skipped, which avoids a division by zero and leaves the pixel at 0.
    for (int shift = 0; alpha > 0 && shift < 24; shift += 8) result |= (pixel >> shift & 255) * 255 / alpha << shift;
    pixel = result;
  }
  SDL_Texture* texture =
      SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, pixels.width(), pixels.height());
  SDL_UpdateTexture(texture, nullptr, straight.data(), pixels.width() * 4);
  // This mode multiplies the colours by alpha itself, so colours still multiplied would come out
  // too dark.
  SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
  return texture;
}

// Draws into a surface in memory with SDL's software renderer, from the same names, texts, places
// and looks as makeCrowd. At 0 degrees the things only move.
double measureBareSdl(double degreesASecond) {
  SDL_Surface* screen = SDL_CreateRGBSurfaceWithFormat(0, 1136, 640, 32, SDL_PIXELFORMAT_RGB888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(screen);
  struct Thing {
    SDL_Texture* texture;
    int width, height;
    Vec2 place, way;
  };
  std::vector<Thing> things;
  auto add = [&](const Pixels& pixels, int i) {
    things.push_back({makeTexture(renderer, pixels), pixels.width(), pixels.height(), placeOf(i), wayOf(i)});
  };
  for (int i = 0; i < kPictures; ++i) {
    Ref<Picture> picture = Pictures::get(pictureName(i));
    // The cast isn't checked, so it relies on Pictures::get returning a PixelPicture for these
    // files.
    add(*static_cast<PixelPicture&>(*picture).getPixels(), i);
  }
  for (int i = 0; i < kLabels; ++i) {
    Ref<TextImage> label = TextImage::get(utf8Letters(labelText(i)), Font::get("content"), 24, labelLook(), 1);
    add(*label->getPicture().getPixels(), i);
  }
  double seconds = 0;
  double result = msPerFrame([&] {
    seconds += kFrameSeconds;
    // Swings between 1 and 0 in two seconds, the same period as the nodes' two moves: 0.5 at half
    // a second, 0 at one second, 1 again at two.
    float way = float(std::abs(std::fmod(seconds, 2) - 1));
    // The same colour as the crowd's background, 0x204060.
    SDL_SetRenderDrawColor(renderer, 32, 64, 96, 255);
    SDL_RenderClear(renderer);
    for (const Thing& thing : things) {
      SDL_Rect to{int(thing.place.x + thing.way.x * way), int(thing.place.y + thing.way.y * way), thing.width,
                  thing.height};
      if (degreesASecond == 0)
        SDL_RenderCopy(renderer, thing.texture, nullptr, &to);
      else
        SDL_RenderCopyEx(renderer, thing.texture, nullptr, &to, seconds * degreesASecond, nullptr, SDL_FLIP_NONE);
    }
    SDL_RenderPresent(renderer);
  });
  // Destroying the renderer also frees its textures, so they aren't freed one by one. The surface
  // goes after it, because the renderer draws into it.
  SDL_DestroyRenderer(renderer);
  SDL_FreeSurface(screen);
  return result;
}

// Makes a screen like the home screen: a backdrop, a hero, and two rows of entries with captions.
Ref<Node> makeHomeLikeScreen() {
  auto scene = make<Image>("asset/scene/bg_home.png");
  Size window = Stage::getWindowSize();
  auto add = [&](const Ref<Node>& node, float x, float y) {
    node->setPosition(x, y);
    scene->addChild(node);
  };
  scene->setPosition(window.width / 2, window.height / 2);
  add(make<Image>("asset/heros/H001/portraitpic_H001.png"), 690, 420);
  for (int i = 0; i < 16; ++i) {
    // Eight entries to a row, 130 apart: entry 9 comes to 330, 320.
    float x = 200 + i % 8 * 130, y = i < 8 ? 200 : 320;
    add(make<Image>("button_entry" + std::to_string(i) + "_normal.png"), x, y);
    add(make<Text>("Entry " + std::to_string(i), 20), x, y - 50);
  }
  return scene;
}

void measureHomeLikeScreen() {
  // Takes real time, not processor time, and starts before the stage opens, so that opening and
  // any waiting count too.
  auto start = std::chrono::steady_clock::now();
  Stage::open({.back = StageBack::kMemory});
  Stage::replaceScene(makeHomeLikeScreen());
  Stage::step(kFrameSeconds);
  std::chrono::duration<double, std::milli> first = std::chrono::steady_clock::now() - start;
  std::printf("a home-like screen: first frame after %.0f ms, %.0f MB resident", first.count(), residentMb());

  // The backdrop is drawn by another thread during the first second, so the time at rest begins after it.
  std::clock_t rest = 0;
  // Notes the processor time once after one second and ends the run after three. That leaves about
  // two seconds at rest, hence the division by 2 below. std::clock counts the whole process, while
  // threadMs serves for single frames.
  Stage::addPoller([&rest, start] {
    std::chrono::duration<double> seconds = std::chrono::steady_clock::now() - start;
    if (!rest && seconds.count() > 1) rest = std::clock();
    if (seconds.count() > 3) Stage::end();
  });
  Stage::run();
  std::printf(", at rest %.4f s of processor a second\n", double(std::clock() - rest) / CLOCKS_PER_SEC / 2);
  Stage::close();
}

// Opens a popup twice. Prints what each opening costs, and the slowest frame of the second that follows.
void measurePopup(QelGame& game, const char* name, const char* view, ViewTransitionType transition,
                  const Value& rewards) {
  std::printf("  %-28s", name);
  for (const char* time : {"first", "again"}) {
    // The clock starts before the event is sent, so the opening includes building the popup as
    // well as its first frame.
    double start = threadMs();
    game.dispatch(ViewEvent(EVT_SHOW_POPUP, view, {transition}, Value::map({{"rewards", rewards}})));
    Stage::step(kFrameSeconds);
    double opening = threadMs() - start, slowest = 0;
    for (int i = 0; i < 30; ++i) {
      start = threadMs();
      Stage::step(kFrameSeconds);
      slowest = std::max(slowest, threadMs() - start);
    }
    std::printf("  %s %4.1f (%4.1f)", time, opening, slowest);
    // The popup is closed and ten frames pass before the next round, so that the closing isn't
    // counted in the second opening.
    game.getInjector()->getInstance<BaseSceneMediator>("activeScene")->closeTopPopupView();
    for (int i = 0; i < 10; ++i) Stage::step(kFrameSeconds);
  }
  std::printf("\n");
}

// Makes 100 rewards and starts over when the things run out: five things come 20 times each, while
// of a longer list only the first 100 are used. The amounts run from 0 to 9801, so captions have
// one to four digits. `things` must not be empty.
Value makeRewards(const std::vector<std::string>& things) {
  Value rewards = Value::list();
  for (size_t i = 0; i < 100; ++i) rewards.add(Value::map({{"code", things[i % things.size()]}, {"amount", i * i}}));
  return rewards;
}

// Measures a popup that makes all its icons at once, like the bag, and one with a list that makes only the rows in
// sight.
void measurePopups() {
  class IconsMediator : public QelPopupViewMediator {
    void enterWithData(const Value& data) override {
      QelPopupViewMediator::enterWithData(data);
      bindWidget<PopupNormalWidget>(getView(), {.title = "Bag"});
      auto icons = make<IconGroupWidget>();
      getView()->addChild(icons);
      // Ten columns make ten rows of the 100 rewards.
      icons->refresh(data["rewards"], {.columns = 10});
      icons->setPosition(500, 300);
      icons->setScale(0.5f);
    }
  };
  Stage::open({.back = StageBack::kMemory});
  auto game = make<QelGame>(kAllModules);
  game->startup();
  // Gives the popup a name, so that measurePopup can open it by an event, just like the game's own
  // getRewardView.
  game->getContext()->mapView("iconsView", "", [] { return Ref<Object>(make<IconsMediator>()); });
  // Loads the pictures that the game has after the loading screen.
  for (const std::string& picture : GameStyle::getCommonPictures()) Pictures::getAsync(picture, {});
  Stage::step(kFrameSeconds);
  // Loading in the background takes real time, which stepping frames doesn't provide. The frames
  // after the pause let the game take in what has arrived.
  SDL_Delay(500);
  for (int i = 0; i < 10; ++i) Stage::step(kFrameSeconds);

  const Value few = makeRewards({"IM_Medal", "IR_Gold", "E003", "IM_ExpDrug2", "H002"});
  std::printf(
      "\na popup with 100 icons, ms from the event to its first frame (and of its slowest frame after that):\n");
  measurePopup(*game, "all in sight", "iconsView", ViewTransitionType::kNone, few);
  measurePopup(*game, "as rewards", "getRewardView", ViewTransitionType::kNone, few);
  measurePopup(*game, "every item, springing up", "iconsView", ViewTransitionType::kPopupEnter,
               makeRewards(ConfigReader::getKeysOfTable("Item")));
  game->shutdown();
  Stage::close();
}

// Scrolls the same way whatever the number of rows, so a difference between two results comes from
// the row count alone.
double measureList(size_t rows) {
  Stage::open({.back = StageBack::kMemory});
  auto scene = make<Panel>(Stage::getWindowSize());
  auto row = make<Image>("asset/ui/common/bg_cell.png");
  row->setContentSize({900, 100});
  // The text must stay the row's first child, since `fill` takes child 0 and casts it to Text
  // unchecked.
  row->addChild(make<Text>("", 24));
  auto fill = [](Node* cell, int index) { static_cast<Text&>(*cell->getChildren()[0]).setString(labelText(index)); };
  LuaTableView* list = LuaTableView::placeOn(
      scene.get(), {.cellNumFunc = [rows] { return rows; }, .cellTemplate = row, .fillCell = fill});
  Stage::replaceScene(scene);
  int frame = 0;
  double result = msPerFrame([&] {
    // Moves 30 a frame, back and forth between 0 and -360 in 24 frames: frame 1 gives -330, frame
    // 12 gives 0, frame 24 gives -360.
    list->setContentOffset({0, -float(std::abs(++frame % 24 - 12) * 30)});
    Stage::step(kFrameSeconds);
  });
  Stage::close();
  return result;
}

}  // namespace

int main() {
  // Goes first, so that its first frame and its memory aren't changed by pictures that the other
  // measurements load.
  measureHomeLikeScreen();
  measurePopups();
  // C++ doesn't fix which argument is worked out first. Either order works, since each call opens
  // and closes its own stage.
  std::printf("\na scrolling list, ms a frame: %.2f with 10 rows, %.2f with 10,000\n", measureList(10),
              measureList(10000));
  std::printf("\n%d moving pictures and %d labels, ms of processor time a frame:\n", kPictures, kLabels);
  // Both are measured before printing, because the ratio below needs them together.
  double drawn = measureEngine(StageBack::kMemory), bare = measureBareSdl(0);
  std::printf("  %6.2f  without drawing\n", measureEngine(StageBack::kNone));
  std::printf("  %6.2f  with drawing\n", drawn);
  std::printf("  %6.2f  bare SDL2, the same pictures: we take %.2f times that\n", bare, drawn / bare);
  std::printf("  %6.2f  tinted and faded\n", measureEngine(StageBack::kMemory, [](Node& node, int i) {
                node.setColor(Color::hex(i % 2 ? 0xffa0a0 : 0xa0ffa0));
                node.setOpacity(200);
              }));
  std::printf("  %6.2f  scaled by 0.8\n",
              measureEngine(StageBack::kMemory, [](Node& node, int) { node.setScale(0.8f); }));
  std::printf("  %6.2f  turning\n", measureEngine(StageBack::kMemory, [](Node& node, int) {
                node.runAction(act::repeatForever(act::rotateBy(2, 360)));
              }));
  // 180 degrees a second matches the nodes above, which turn 360 degrees in two seconds.
  std::printf("  %6.2f  bare SDL2, turning\n", measureBareSdl(180));
}
