#pragma once

#include <condition_variable>
#include <deque>
#include <future>
#include <mutex>
#include <thread>

// Runs functions on a thread of its own, one after the other. Those that still wait when the object is destroyed are
// dropped.
class WorkThread {
 public:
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

 private:
  void work(std::stop_token stop);

  std::mutex _mutex;
  std::condition_variable_any _wake;
  std::deque<std::packaged_task<void()>> _tasks;
  std::jthread _thread{[this](std::stop_token stop) { work(stop); }};  // last, since it uses all members above
};
