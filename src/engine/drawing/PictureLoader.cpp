#include "engine/drawing/PictureLoader.h"

#include <SDL_thread.h>

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/drawing/LoadPixels.h"
#include "engine/stage/RenderBack.h"
#include "engine/stage/Stage.h"

namespace {

using Done = Callback<void(const Ref<Pixels>&, const std::string&)>;

struct Job {
  std::string path, problem;
  Ref<Pixels> pixels;
  int round = 0;
  // Only the frame thread looks at it: references aren't counted across threads.
  Done done;
};

class Worker {
 public:
  Worker() : _thread([this](std::stop_token stop) { work(stop); }) {}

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

  template <class Work>
  std::future<std::invoke_result_t<Work&>> run(Work work) {
    std::packaged_task<std::invoke_result_t<Work&>()> task(std::move(work));
    std::future<std::invoke_result_t<Work&>> result = task.get_future();
    {
      std::lock_guard lock(_mutex);
      _tasks.emplace_back(std::move(task));
    }
    _wake.notify_one();
    return result;
  }

  bool isBusy() const { return _waiting > 0; }

  void forgetAll() {
    if (_waiting > 0) Stage::removePoller(_poller);
    _waiting = 0;
    ++_round;
  }

 private:
  void work(std::stop_token stop) {
    std::unique_lock lock(_mutex);
    while (_wake.wait(lock, stop, [this] { return !_tasks.empty(); })) {
      std::packaged_task<void()> task = std::move(_tasks.front());
      _tasks.pop_front();
      lock.unlock();
      task();
      lock.lock();
    }
    SDL_TLSCleanup();
  }

  void handOver() {
    std::deque<std::unique_ptr<Job>> ready;
    {
      std::lock_guard lock(_mutex);
      ready.swap(_ready);
    }
    for (const std::unique_ptr<Job>& job : ready) {
      if (job->round != _round) continue;
      if (--_waiting == 0) Stage::removePoller(_poller);
      job->done(job->pixels, job->problem);
    }
  }

  std::mutex _mutex;
  std::condition_variable_any _wake;
  std::deque<std::packaged_task<void()>> _tasks;
  std::deque<std::unique_ptr<Job>> _ready;
  int _waiting = 0, _poller = 0, _round = 0;
  std::jthread _thread;  // last: it works with all of the above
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
  if (worker().isBusy()) worker().run([] {}).wait();
}

void PictureLoader::forgetAll() { worker().forgetAll(); }
