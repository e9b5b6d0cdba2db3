#include <gmock/gmock.h>

#include "engine/net/HttpServer.h"
#include "foundation/Format.h"
#include "host/App.h"
#include "host/Downloader.h"
#include "host/ExtendPackageUpdaterManager.h"
#include "host/NodeLoader.h"
#include "tests/EveryTest.h"
#include "tests/engine/StageTest.h"
#include "tests/engine/TemporaryFolder.h"

using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

class DownloadTest : public StageTest {
 protected:
  DownloadTest()
      : server(make<HttpServer>(0, false, [this](const HttpServer::Question& question) {
          ++asked;
          bool isThere = question.path.find("missing") == std::string::npos;
          bool isEmpty = question.path.find("empty") != std::string::npos;
          return HttpServer::Answer{isThere ? 200 : 404, isEmpty ? "" : "content of " + question.path, "text/plain"};
        })) {}

  std::string url(const std::string& path) { return StringFormat("http://127.0.0.1:{}/{}", server->getPort(), path); }

  void waitFor(const Callback<bool()>& isDone) {
    for (int i = 0; i < 2000 && !isDone(); ++i) {
      Stage::step(0.001);
      usleep(1000);
    }
  }

  TemporaryFolder folder;
  int asked = 0;
  Ref<HttpServer> server;
  std::vector<std::string> calls;
};

}  // namespace

TEST_F(DownloadTest, EachTaskEndsOnceWithAWholeFileOrNone) {
  expectError("outside the writable folder");
  for (std::string path : {"a/1.txt", "a/empty.txt", "a/empty.png", "a/missing.txt", "../outside.txt"}) {
    DownloadTask task{
        .identifier = path, .srcUrl = url(path), .storagePath = path, .mayBeEmpty = path == "a/empty.txt"};
    task.onFileTaskSuccess = [this](const DownloadTask& t) { calls.push_back("got " + t.identifier); };
    task.onTaskError = [this](const DownloadTask& t, int, int, const std::string&) {
      calls.push_back("no " + t.identifier);
    };
    Downloader::getInstance()->addDownloadTask(task);
  }
  EXPECT_THAT(calls, ElementsAre());
  waitFor([this] { return calls.size() >= 5; });
  EXPECT_THAT(calls, UnorderedElementsAre("got a/1.txt", "got a/empty.txt", "no a/empty.png", "no a/missing.txt",
                                          "no ../outside.txt"));
  EXPECT_EQ(Files::readText("a/1.txt"), "content of /a/1.txt");
  EXPECT_THAT(Files::list("a"), ElementsAre("1.txt", "empty.txt"));
  EXPECT_FALSE(std::filesystem::exists(folder.path("../outside.txt")));
}

TEST_F(DownloadTest, APictureIsLoadedAgainOnlyWhenForced) {
  auto loader = make<NodeLoader>();
  for (bool force : {false, false, true}) {
    size_t before = calls.size();
    loader->load(
        url("logo"), force, "logo.png", [this](const std::string& path) { calls.push_back(path); }, nullptr);
    waitFor([&] { return calls.size() > before; });
  }
  EXPECT_THAT(calls, ElementsAre(folder.path("download/logo.png"), folder.path("download/logo.png"),
                                 folder.path("download/logo.png")));
  EXPECT_EQ(asked, 2);
}

TEST_F(DownloadTest, APackageWaitsForWifiAndRetriesWhatFailed) {
  auto nothing = make<ExtendPackageUpdaterManager>("voice");
  EXPECT_EQ(nothing->getTaskCount(), 0);

  ExtendPackageUpdaterManager::setPackage("voice", {{url("1"), "voice/1", 12}, {url("missing"), "voice/2", 12}});
  auto updater = make<ExtendPackageUpdaterManager>("voice");
  ExtendPackageUpdaterManager::setPackage("voice", {});
  int got = 0, failed = 0;
  updater->onFileTaskSuccess = [&] { ++got; };
  updater->onTaskError = [&](const std::string&, int code, int, const std::string&) { failed += code == 404; };
  app::getDevice()->setNetworkState(NetworkState::kMobile);
  updater->run();
  for (int i = 0; i < 20; ++i) Stage::step(0.01);
  EXPECT_EQ(asked, 0);
  app::getDevice()->setNetworkState(NetworkState::kWifi);
  waitFor([&] { return failed == 1; });
  updater->retryFailedTasks();
  waitFor([&] { return failed == 2; });
  EXPECT_EQ(got, 1);
  EXPECT_EQ(updater->getTotalReceivedSize(), 12);
  EXPECT_EQ(updater->getTotalExpectedSize(), 24);
}
