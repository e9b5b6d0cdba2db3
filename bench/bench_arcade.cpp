// Measures the frames of each arcade game while an automatic player plays it, in processor time of the frame thread. No
// frame may take over 12 ms, and memory must not grow in a long run. With a folder, the program also saves a picture
// there every three seconds of the first 100.
//   build/bin/bench_arcade [FOLDER]
#include <algorithm>
#include <cstdio>

#include "bench/ResidentMemory.h"
#include "bench/ThreadTime.h"
#include "qel/base/game/QelGame.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "tests/qel/gameplay/events/miniGame/ArcadePlayer.h"
#include "tests/tour/ViewTour.h"
#include "vosk/Injector.h"

namespace {

struct Game {
  const char* name;
  // The buttons that lead from the arcade's screen into the game.
  std::vector<const char*> taps;
  int seconds;
};

std::vector<double> play(BaseSceneMediator& scene, const Game& game, const char* folder) {
  ArcadePlayer player;
  std::vector<double> frames;
  Node* view = scene.getTopView();
  for (int frame = 1; frame <= game.seconds * 30 && scene.getTopView() == view; ++frame) {
    player.play(scene.getViewMediator(view));
    const double start = threadMs();
    Stage::step(1.0 / 30);
    if (scene.getTopView() != view || scene.getPopupViewAtIndex(-1)) break;
    frames.push_back(threadMs() - start);
    if (folder && frame % 90 == 0 && frame <= 3000)
      Stage::saveScreenshot(StringFormat("{}/{}_{:02}.png", folder, game.name, frame / 30));
  }
  return frames;
}

}  // namespace

int main(int count, char** arguments) {
  const Game games[] = {
      {"plane", {"cards.plane", "beginbtn"}, 100},         {"thief", {"cards.stage.points.M03G01"}, 60},
      {"ringleader", {"cards.stage.points.M03G03"}, 90},   {"bubbles", {"cards.bubbles", "lobby.beginbtn"}, 70},
      {"deep_sea", {"cards.deepSea", "main.btn_go"}, 600}, {"jump", {"cards.jump", "lobby.beginbtn"}, 600},
  };
  ViewTour tour({1136, 640});
  for (const Game& game : games) {
    tour.goHome();
    tour.open("miniGameView", {});
    for (const char* path : game.taps) {
      tour.letSettle(1);
      StageProbe::tap(path);
    }
    tour.letSettle(0.5);
    const double memoryBefore = residentMb();
    const auto scene = tour.getGame().getInjector()->getInstance<BaseSceneMediator>("activeScene");
    std::vector<double> frames = play(*scene, game, count > 1 ? arguments[1] : nullptr);
    const auto busiestAt = static_cast<double>(std::ranges::max_element(frames) - frames.begin()) / 30;
    std::ranges::sort(frames);
    std::printf("%-10s %4zu frames: median %.1f ms, 99 of 100 under %.1f, busiest %.1f (at %.1f s); %+.0f MB\n",
                game.name, frames.size(), frames[frames.size() / 2], frames[frames.size() * 99 / 100], frames.back(),
                busiestAt, residentMb() - memoryBefore);
  }
}
