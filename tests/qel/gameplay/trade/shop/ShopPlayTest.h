#pragma once

#include "qel/gameplay/trade/payment/PayOffSystem.h"
#include "tests/support/PlayingTest.h"

// What the tests of shops, mint and recovery have in common.
class ShopPlayTest : public PlayingTest {
 protected:
  using PlayingTest::PlayingTest;

  static constexpr int64_t kHour = 3600, kDay = 86400;

  void change(const Callback<void()>& work) { ASSERT_EQ(server->perform(work), GS_SUCCESS); }
  // Moves the server's clock to this time and starts the game anew.
  void comeBackAt(int64_t time) {
    server->shiftClock(time - server->now());
    logInAgain();
  }
  void closeRewards() {
    ASSERT_EQ(topView(), "getRewardView") << screen();
    step(2);
    pressBack();
  }
  void confirmPayment() {
    ASSERT_EQ(topView(), "alertView") << screen();
    tap("main.btn_sure");
    ASSERT_TRUE(playUntil([this] { return system<PayOffSystem>().canPayOff(); }));
    waitForServer();
  }
};
