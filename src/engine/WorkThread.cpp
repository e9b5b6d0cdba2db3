#include "engine/WorkThread.h"

#include <SDL_thread.h>

void WorkThread::work(std::stop_token stop) {
  std::unique_lock lock(_mutex);
  while (_wake.wait(lock, stop, [this] { return !_tasks.empty(); }) && !stop.stop_requested()) {
    std::packaged_task<void()> task = std::move(_tasks.front());
    _tasks.pop_front();
    lock.unlock();
    task();
    lock.lock();
  }
  SDL_TLSCleanup();
}
