// Measures each frame while the veteran scrolls past all floors of the tower, in processor time of the frame thread,
// and the memory after each such pass. No frame may take over 12 ms.
#include <algorithm>
#include <cstdio>
#include <thread>

#include "bench/ResidentMemory.h"
#include "bench/ThreadTime.h"
#include "engine/stage/Stage.h"
#include "engine/stage/StageProbe.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/base/game/QelGame.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "tests/tour/ViewTour.h"
#include "vosk/Injector.h"

namespace {

constexpr int kRounds = 4, kFramesEachWay = 60;

// Scrolls up and down again in real time, so that pictures drawn by other threads come as they do for a player. Returns
// the milliseconds of all frames, sorted.
std::vector<double> scrollThrough(ScrollView& floors) {
  const float range = floors.getInnerContainerSize().height - floors.getHeight();
  std::vector<double> frames;
  for (int frame = 1; frame <= 2 * kFramesEachWay; ++frame) {
    const double start = threadMs();
    floors.setInnerContainerPosition({0, -range * (1 - std::abs(float(frame) / kFramesEachWay - 1))});
    Stage::step(1.0 / 30);
    frames.push_back(threadMs() - start);
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  std::ranges::sort(frames);
  return frames;
}

}  // namespace

int main() {
  ViewTour tour({1136, 640});
  TowerSystem& tower = *tour.getGame().getInjector()->getInstance<TowerSystem>();
  tour.getGame().getInjector()->getInstance<CustomDataSystem>()->setValue(PrefixType::kGlobal, "towerPhaseSeen",
                                                                          tower.getCurStage()->getStartTime());
  double slowest = 0;
  for (int round = 1; round <= kRounds; ++round)
    for (int floor = 3; floor <= tower.getCurStage()->getMaxFloor(); floor += 10) {
      tour.goHome();
      tower.syncPlayerTowerData(
          Value::map({{"floorId", tower.getCurStage()->getFloorByIndex(floor)->getId()}, {"canOneKey", false}}));
      tour.open("TowerMainView", {});
      tour.letSettle(1);
      std::this_thread::sleep_for(std::chrono::milliseconds(500));
      const std::vector<double> frames = scrollThrough(dynamic_cast<ScrollView&>(StageProbe::find("main.floors")));
      std::printf("round %d, floor %2d: median %.1f ms, slowest %.1f ms, %.1f MB\n", round, floor,
                  frames[frames.size() / 2], frames.back(), residentMb());
      slowest = std::max(slowest, frames.back());
    }
  std::printf("slowest_frame_ms %.1f\n", slowest);
}
