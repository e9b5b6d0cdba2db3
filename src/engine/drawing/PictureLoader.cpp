/*
 * Moves the reading of pictures to a worker thread and brings the results back to the thread that
 * polls. add() queues a job, the worker fills it and puts it into _ready under the mutex, and
 * handOver() takes the finished jobs out and calls `done`. The poller exists only while jobs are
 * waiting. Drawings use the same thread, but come back through a future.
 */
#include "engine/drawing/PictureLoader.h"

#include <deque>
#include <mutex>

#include "engine/WorkThread.h"
#include "engine/drawing/LoadPixels.h"
#include "engine/stage/RenderBack.h"
#include "engine/stage/Stage.h"

namespace {

using Done = Callback<void(const Ref<Pixels>&, const std::string&)>;

struct Job {
  std::string path, problem;
  Ref<Pixels> pixels;
  int round = 0;
  // Only the frame thread may use it, since references aren't counted across threads.
  Done done;
};

class Worker {
 public:
  template <class Work>
  auto run(Work work) {
    return _thread.run(std::move(work));
  }

  void add(const std::string& path, Done done) {
    if (_waiting++ == 0) _poller = Stage::addPoller([this] { handOver(); });
    auto job = std::make_unique<Job>();
    job->path = path;
    job->round = _round;
    job->done = std::move(done);
    run([this, job = std::move(job)]() mutable {
      if (!job->path.empty()) job->pixels = loadPixels(job->path, job->problem);
      std::lock_guard lock(_mutex);
      _ready.push_back(std::move(job));
    });
  }

  bool isBusy() const { return _waiting > 0; }

  void forgetAll() {
    if (_waiting > 0) Stage::removePoller(_poller);
    _waiting = 0;
    // Jobs under way still reach _ready, but with the old round, so handOver() skips them without
    // counting them down.
    ++_round;
  }

 private:
  void handOver() {
    std::deque<std::unique_ptr<Job>> ready;
    {
      std::lock_guard lock(_mutex);
      ready.swap(_ready);
    }
    for (const std::unique_ptr<Job>& job : ready) {
      if (job->round != _round) continue;
      // The poller is removed before the call, since `done` may call add(), which starts a new one
      // when _waiting is 0.
      if (--_waiting == 0) Stage::removePoller(_poller);
      job->done(job->pixels, job->problem);
    }
  }

  std::mutex _mutex;
  std::deque<std::unique_ptr<Job>> _ready;
  int _waiting = 0, _poller = 0, _round = 0;
  WorkThread _thread;  // last, since it uses all members above
};

Worker& worker() {
  static Worker shared;
  return shared;
}

}  // namespace

void PictureLoader::load(const std::string& path, Done done) { worker().add(path, std::move(done)); }

std::future<Ref<Pixels>> PictureLoader::draw(std::string svg, int width, int height) {
  return worker().run([=, svg = std::move(svg)] { return drawSvg(svg, width, height); });
}

bool PictureLoader::drawsAhead() { return RenderBack::isSeen(); }

void PictureLoader::waitForAll() {
  // The empty task runs after the jobs queued before it, so its end means that they are read.
  if (worker().isBusy()) worker().run([] {}).wait();
}

void PictureLoader::forgetAll() { worker().forgetAll(); }
