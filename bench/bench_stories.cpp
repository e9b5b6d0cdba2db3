// Measures what reading stories costs. There are 400 stories in 40 files, each as long as the longer ones of the main
// chapters.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "foundation/Format.h"
#include "story/script/Sandbox.h"

namespace {

// Writes the stories when it is made and deletes them when it goes. `path` is set before the
// constructor's body runs, though it stands last.
struct StoryFolder {
  StoryFolder() {
    std::filesystem::create_directories(path);
    // This source is relative to the working directory, and `copy` throws if it isn't there.
    // Without the recursive option only files directly in `forms` are copied.
    std::filesystem::copy("data/stories/forms", path + "/forms");
    for (int chapter = 0; chapter < 40; ++chapter) {
      std::ofstream file(StringFormat("{}/ch{}.story", path, chapter));
      file << "use chapter\n";
      for (int point = 0; point < 10; ++point) {
        // Chapter 20 and point 9 give `ch20_9a_V1`, the name that `oneStory` loads.
        file << StringFormat("story ch{}_{}a_V1\n  bg square.jpg\n  emote anger 0.6\n  open\n  enter H001 0.5\n",
                             chapter, point);
        for (int line = 1; line <= 20; ++line)
          file << "  on anger\n  + move H001 0.25\n  + say H001 left " << line
               << "\n    \"A line of about the length that most lines have, give or take a word or two.\"\n";
        file << "  close\n";
      }
    }
  }
  ~StoryFolder() { std::filesystem::remove_all(path); }

  // The process id keeps runs at the same time apart.
  const std::string path = std::filesystem::temp_directory_path() / StringFormat("bench_stories.{}", getpid());
};

void namesOfAllStories(benchmark::State& state) {
  const StoryFolder folder;
  // A new `Sandbox` each time, so that no pass profits from what an earlier one held.
  for (auto _ : state) benchmark::DoNotOptimize(story::Sandbox(folder.path).getNames());
}
BENCHMARK(namesOfAllStories)->Unit(benchmark::kMillisecond);

void oneStory(benchmark::State& state) {
  const StoryFolder folder;
  story::Sandbox sandbox(folder.path);
  // Loads once untimed, so that a broken story ends in an error instead of a time.
  if (!sandbox.load("ch20_9a_V1")) return state.SkipWithError("the story doesn't load");
  for (auto _ : state) benchmark::DoNotOptimize(sandbox.load("ch20_9a_V1"));
}
BENCHMARK(oneStory)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
