// What each view costs the veteran from the tap to its first frame, in processor time of the frame thread: when it
// opens for the first time, with its layout and pictures still to be made, and again. `bench_views [VIEW or MODULE...]`
#include <algorithm>
#include <cstdio>
#include <ctime>

#include "tests/tour/ViewTour.h"

namespace {

constexpr size_t kListed = 15;

struct Opening {
  std::string view;
  double firstMs, againMs;
};

double threadMs() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

double measureOpening(ViewTour& tour, std::string_view view) {
  tour.goHome();
  const Value data = tour.makeSample(view);
  const double start = threadMs();
  tour.open(view, data);
  const double ms = threadMs() - start;
  tour.letSettle(0);
  return ms;
}

}  // namespace

int main(int count, char** arguments) {
  const std::vector<std::string_view> views = ViewTour::findViews({arguments + 1, arguments + count});
  if (views.empty()) return std::fputs("No view or module has such a name.\n", stderr), 2;
  std::vector<Opening> openings;
  {
    ViewTour tour({1136, 640});
    for (std::string_view view : views)
      openings.push_back({std::string(view), measureOpening(tour, view), measureOpening(tour, view)});
  }
  std::ranges::sort(openings, std::greater(), &Opening::firstMs);
  std::printf("%-36s %8s %8s   (the slowest of %zu)\n", "view", "first ms", "again ms", openings.size());
  for (size_t i = 0; i < std::min(kListed, openings.size()); ++i)
    std::printf("%-36s %8.1f %8.1f\n", openings[i].view.c_str(), openings[i].firstMs, openings[i].againMs);
  std::printf("slowest_open_ms %.1f\n", openings.front().firstMs);
}
