#include "engine/drawing/PictureLoader.h"

#include <SDL_thread.h>

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/Stage.h"
#include "engine/drawing/LoadPixels.h"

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
    {
      std::lock_guard lock(_mutex);
      _jobs.push_back(std::move(job));
    }
    _wake.notify_one();
  }

  void forgetAll() {
    if (_waiting > 0) Stage::removePoller(_poller);
    _waiting = 0;
    ++_round;
  }

 private:
  void work(std::stop_token stop) {
    std::unique_lock lock(_mutex);
    while (_wake.wait(lock, stop, [this] { return !_jobs.empty(); })) {
      std::unique_ptr<Job> job = std::move(_jobs.front());
      _jobs.pop_front();
      lock.unlock();
      if (!job->path.empty()) job->pixels = loadPixels(job->path, job->problem);
      lock.lock();
      _ready.push_back(std::move(job));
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
  std::deque<std::unique_ptr<Job>> _jobs, _ready;
  int _waiting = 0, _poller = 0, _round = 0;
  std::jthread _thread;  // last: it works with all of the above
};

Worker& worker() {
  static Worker shared;
  return shared;
}

}  // namespace

void PictureLoader::load(const std::string& path, Done done) { worker().add(path, std::move(done)); }

void PictureLoader::forgetAll() { worker().forgetAll(); }
