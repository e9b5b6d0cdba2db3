// Measures what each view costs the veteran from the tap to its first frame, in processor time of the frame thread. The
// first opening still has to make the layout and the pictures, the second one doesn't.
//   bench_views [VIEW or MODULE...]
//   bench_views --rounds N [VIEW or MODULE...]    prints what is left in memory after each of N rounds through the
//   views
#include <malloc.h>

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <ctime>

#include "bench/ResidentMemory.h"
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

// The number of objects that `new` has made and nobody has deleted.
std::atomic<int64_t> gLiving;
bool gCountsLiving = false;

// Prints the memory after each round through the views. It still grows in the first rounds, while caches and the
// server's logs and boards fill up.
void goRounds(const std::vector<std::string_view>& views, int rounds) {
  gCountsLiving = true;
  ViewTour tour({1136, 640});
  std::printf("%-6s %14s %12s %12s\n", "round", "living objects", "heap MB", "resident MB");
  for (int round = 1; round <= rounds; ++round) {
    for (std::string_view view : views) measureOpening(tour, view);
    tour.goHome();
    const double atOnceMb = residentMb();
    tour.rest();
    const auto heap = mallinfo2();
    std::printf("%-6d %14lld %12.1f %12.1f   (%.1f before the rest)\n", round, static_cast<long long>(gLiving),
                static_cast<double>(heap.uordblks + heap.hblkhd) / (1 << 20), residentMb(), atOnceMb);
    std::fflush(stdout);
  }
}

void listSlowest(const std::vector<std::string_view>& views) {
  std::vector<Opening> openings;
  {
    ViewTour tour({1136, 640});
    // Like a player, the tour first spends a moment on the home screen.
    tour.goHome();
    tour.letSettle(2);
    for (std::string_view view : views)
      openings.push_back({std::string(view), measureOpening(tour, view), measureOpening(tour, view)});
  }
  std::ranges::sort(openings, std::greater(), &Opening::firstMs);
  std::printf("%-36s %8s %8s   (the slowest of %zu)\n", "view", "first ms", "again ms", openings.size());
  for (size_t i = 0; i < std::min(kListed, openings.size()); ++i)
    std::printf("%-36s %8.1f %8.1f\n", openings[i].view.c_str(), openings[i].firstMs, openings[i].againMs);
  std::printf("slowest_open_ms %.1f\n", openings.front().firstMs);
}

}  // namespace

void* operator new(size_t bytes) {
  if (gCountsLiving) ++gLiving;
  if (void* memory = std::malloc(bytes)) return memory;
  throw std::bad_alloc();
}

[[gnu::noinline]] void operator delete(void* memory) noexcept {
  if (gCountsLiving && memory) --gLiving;
  std::free(memory);
}

void operator delete(void* memory, size_t) noexcept { operator delete(memory); }

int main(int count, char** arguments) {
  const bool hasRounds = count > 2 && arguments[1] == std::string_view("--rounds");
  const std::vector<std::string_view> views = ViewTour::findViews({arguments + (hasRounds ? 3 : 1), arguments + count});
  if (views.empty()) return std::fputs("No view or module has such a name.\n", stderr), 2;
  hasRounds ? goRounds(views, std::atoi(arguments[2])) : listSlowest(views);
}
