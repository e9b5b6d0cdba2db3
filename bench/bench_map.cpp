// Measures each frame while the veteran pages through the campaign's maps, in processor time of the frame thread. No
// frame may take over 12 ms.
#include <algorithm>
#include <cstdio>
#include <thread>

#include "bench/ThreadTime.h"
#include "engine/stage/Stage.h"
#include "engine/stage/StageProbe.h"
#include "tests/tour/ViewTour.h"

namespace {

constexpr int kFramesPerTurn = 30;

double measureMs(const Callback<void()>& work) {
  const double start = threadMs();
  work();
  return threadMs() - start;
}

// Turns a page in real time, so that pictures drawn by other threads come as they do for a player. Returns the
// milliseconds of each frame.
std::vector<double> turnPage(const char* arrow) {
  std::vector<double> frames;
  for (int frame = 0; frame < kFramesPerTurn; ++frame) {
    frames.push_back(measureMs([=] {
      if (frame == 0) StageProbe::tap(arrow);
      Stage::step(1.0 / 30);
    }));
    std::this_thread::sleep_for(std::chrono::milliseconds(30));
  }
  return frames;
}

}  // namespace

int main() {
  ViewTour tour({1136, 640});
  tour.goHome();
  tour.open("stageView", {});
  tour.letSettle(1);
  std::this_thread::sleep_for(std::chrono::seconds(1));
  double slowest = 0;
  for (const char* arrow : {"left_arrow_btn", "left_arrow_btn", "right_arrow_btn", "right_arrow_btn"}) {
    const std::vector<double> frames = turnPage(arrow);
    std::printf("%-16s", arrow);
    for (const double ms : frames) std::printf(" %.1f", ms);
    std::printf("\n");
    slowest = std::max(slowest, std::ranges::max(frames));
  }
  std::printf("slowest_frame_ms %.1f\n", slowest);
}
