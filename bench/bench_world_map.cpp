#include <cstdio>
#include <ctime>

#include "engine/stage/StageProbe.h"
#include "tests/tour/ViewTour.h"

// What a frame of dragging across the veteran's map costs with drawing, in processor time. Run from the source folder.
int main() {
  constexpr int kDrags = 24, kFrames = 30;
  ViewTour tour({1136, 640});
  tour.open("wofSingleMainView", tour.makeSample("wofSingleMainView"));
  tour.letSettle(1);
  const std::clock_t start = std::clock();
  for (int i = 0; i < kDrags; ++i) {
    const float way = i / 4 % 2 == 0 ? -250.f : 250.f;
    StageProbe::drag({568 - way, 250}, {568 + way, 250}, kFrames / 30.0);
  }
  std::printf("%.1f ms a frame\n",
              1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC / (kDrags * kFrames));
}
