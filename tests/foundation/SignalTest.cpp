/*
 * Checks the order of a signal's listeners and what they may do to it while it is dispatching.
 * Listeners write to a log, which ring() empties before each dispatch.
 */
#include <gtest/gtest.h>

#include "foundation/Signal.h"

namespace {

struct SignalTest : testing::Test {
  using Bell = Signal<int>;
  Bell bell{"bell"};
  std::string log;

  Bell::Listener logger(char name) {
    return [this, name](Bell&, int times) { log += std::string(static_cast<size_t>(times), name); };
  }
  std::string ring() {
    log.clear();
    bell.dispatch(1);
    return log;
  }
};

}  // namespace

TEST_F(SignalTest, CallsByPriorityThenOrderAndAddingAgainMovesBack) {
  auto a = bell.add(logger('a'));
  bell.add(logger('b'), -1);
  bell.add(logger('c'));
  EXPECT_EQ(ring(), "bac");
  bell.add(a);
  EXPECT_EQ(ring(), "bca");
}

TEST_F(SignalTest, ListenersMayLeaveComeBackAndSwallow) {
  bell.addOnce([this](Bell& signal, int) { signal.add(logger('n')), log += '1'; }, -1);
  auto last = bell.add(logger('z'), 9);
  auto stopper = bell.add([this, last](Bell& signal, int) { signal.remove(last), signal.swallow(), log += 's'; }, 5);
  EXPECT_EQ(ring(), "1s");
  EXPECT_TRUE(bell.isSwallowed());
  bell.remove(stopper);
  // The first listener ran only once and z was removed. The n was added during the first ring, but
  // had to wait for this one.
  EXPECT_EQ(ring(), "n");
}
