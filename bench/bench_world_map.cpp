#include <cstdio>
#include <ctime>
#include <set>

#include "bench/ResidentMemory.h"
#include "engine/stage/StageProbe.h"
#include "qel/base/game/QelGame.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapWidget.h"
#include "tests/tour/ViewTour.h"
#include "vosk/Injector.h"

// Measures a frame with drawing while the veteran drags the map, in processor time, and whether memory grows from one
// crossing of the map to the next. Run it from the source folder.
int main() {
  constexpr int kCrossings = 28, kDragsEachWay = 8, kFrames = 30;
  constexpr float kAboveHome = 500;
  ViewTour tour({1136, 640});
  tour.open("wofSingleMainView", tour.makeSample("wofSingleMainView"));
  tour.letSettle(1);
  const WOFCamera& camera = *tour.getGame().getInjector()->getInstance<WOFMapWidget>()->getWOFContext().camera;
  for (int crossing = 1; crossing <= kCrossings; ++crossing) {
    std::set<WOFCell> centres;
    const std::clock_t start = std::clock();
    for (int i = 0; i < 2 * kDragsEachWay; ++i) {
      const float way = i < kDragsEachWay ? -250.f : 250.f;
      StageProbe::drag({568 - way, kAboveHome}, {568 + way, kAboveHome}, kFrames / 30.0);
      tour.letSettle(0);
      centres.insert(camera.getVisibleRect().center);
    }
    const double ms = 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
    std::printf("crossing %d: %.1f ms a frame, %zu places, %.1f MB\n", crossing, ms / (2 * kDragsEachWay * kFrames),
                centres.size(), residentMb());
  }
}
