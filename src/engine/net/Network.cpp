#include "engine/net/Network.h"

#include <chrono>

#include "engine/net/NetworkContext.h"

namespace {

Callback<void()>& webPoller() {
  static Callback<void()> instance;
  return instance;
}

}  // namespace

boost::asio::io_context& networkContext() {
  // Never taken down: a connection may be closed as late as at the program's end.
  static auto* context = new boost::asio::io_context(1);
  return *context;
}

void setWebPoller(Callback<void()> poller) { webPoller() = std::move(poller); }

void Network::poll() {
  using Time = std::chrono::steady_clock;
  // Question and answer within this process may follow each other for ever: the rest waits.
  constexpr auto kLongest = std::chrono::milliseconds(10);
  boost::asio::io_context& context = networkContext();
  context.restart();
  for (auto begin = Time::now(); context.poll_one() > 0 && Time::now() - begin < kLongest;) {
  }
  webPoller()();
}

void Network::wait(int milliseconds) {
  networkContext().restart();
  networkContext().run_one_for(std::chrono::milliseconds(milliseconds));
  poll();
}
