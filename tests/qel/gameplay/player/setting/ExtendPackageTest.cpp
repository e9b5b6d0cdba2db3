#include <gmock/gmock.h>

#include "engine/files/UserDefaults.h"
#include "engine/net/HttpServer.h"
#include "engine/net/Network.h"
#include "host/App.h"
#include "host/ExtendPackageUpdaterManager.h"
#include "qel/gameplay/player/setting/controller/ExtendPackage.h"
#include "tests/support/GameTest.h"

class ExtendPackageTest : public GameTest {
 protected:
  void fill(const char* package, const std::string& file) {
    const std::string url = "http://127.0.0.1:" + std::to_string(web->getPort()) + "/" + file;
    ExtendPackageUpdaterManager::setPackage(package, {{url, "packages/" + file, 4}});
  }

  Ref<HttpServer> web =
      make<HttpServer>(0, false, [](const HttpServer::Question&) { return HttpServer::Answer{.body = "file"}; });
};

TEST_F(ExtendPackageTest, WhatWaitsForWifiCanBeStartedByThePlayerAlsoTheNextTime) {
  fill("test_voices", "1");
  UserDefaults::setFlag("test_begun", true);
  UserDefaults::setFlag("test_ended", false);
  app::getDevice()->setNetworkState(NetworkState::kMobile);
  auto voices = make<ExtendPackage>(std::vector<std::string>{"test_voices"},
                                    ExtendPackage::Keys{"test_mobile", "test_begun", "test_ended"});
  voices->beginByItself();
  EXPECT_TRUE(voices->isWaiting());
  voices->beginByPlayer();
  EXPECT_FALSE(voices->isWaiting());
  app::getDevice()->setNetworkState(NetworkState::kWifi);
}

// Each file reports its end twice.
TEST_F(ExtendPackageTest, EachPartCompletesOnceAndTheWholeWithTheLast) {
  fill("test_photo", "1");
  fill("test_asset", "2");
  auto pictures = make<ExtendPackage>(std::vector<std::string>{"test_photo", "test_asset"},
                                      ExtendPackage::Keys{"test_mobile", "test_begun", "test_ended"});
  UserDefaults::setFlag("test_ended", false);
  std::vector<std::string> heard;
  pictures->onPackageDone = [&](bool isLast, bool) {
    heard.push_back(std::string(isLast ? "last" : "first") + (pictures->hasEnded() ? ", complete" : ""));
  };
  bool hadEndedAtLastProgress = false;
  pictures->onProgress = [&](double) { hadEndedAtLastProgress = pictures->hasEnded(); };
  pictures->beginByItself();
  EXPECT_TRUE(pictures->hasBegun());
  for (int i = 0; i < 300 && !pictures->hasEnded(); ++i) {
    Network::wait(1);
    step(1.0 / 30);
  }
  step(1);
  EXPECT_THAT(heard, testing::ElementsAre("first", "last, complete"));
  EXPECT_TRUE(hadEndedAtLastProgress);
}
