#include "engine/net/Turn.h"

#include <algorithm>
#include <boost/asio/post.hpp>
#include <vector>

#include "engine/net/NetworkContext.h"
#include "foundation/Clock.h"
#include "foundation/ErrorTrap.h"

struct Turn::Queue {
  struct Waiting {
    Turn* turn;
    Callback<void()> work;
  };

  // One at a time, so that others are heard in between.
  void post() {
    if (_isPosted || waiting.empty()) return;
    _isPosted = true;
    boost::asio::post(networkContext(), [this] {
      _isPosted = false;
      runNext();
      post();
    });
  }

  void runNext() {
    const auto next = std::ranges::min_element(waiting, {}, [](const Waiting& one) { return one.turn->_taken; });
    const Waiting chosen = std::move(*next);
    waiting.erase(next);
    least = chosen.turn->_taken;
    const int64_t begunAt = Clock::nowMs();
    trycall([&] { chosen.work(); });
    chosen.turn->_taken += 1 + Clock::nowMs() - begunAt;
  }

  std::vector<Waiting> waiting;
  // Where a newcomer begins: nobody saves up time by being silent.
  int64_t least = 0;

 private:
  bool _isPosted = false;
};

Turn::Queue& Turn::queue() {
  // As the network's context, it is never taken down.
  static auto* queue = new Queue;
  return *queue;
}

void Turn::ask(Callback<void()> work) {
  _taken = std::max(_taken, queue().least);
  queue().waiting.push_back({this, std::move(work)});
  queue().post();
}
