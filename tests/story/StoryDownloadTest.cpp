#include <gmock/gmock.h>

#include "engine/files/Files.h"
#include "engine/net/HttpServer.h"
#include "foundation/Json.h"
#include "foundation/Signature.h"
#include "host/App.h"
#include "qel/base/config/GameConfigs.h"
#include "story/script/StoryFiles.h"
#include "tests/story/StoryTest.h"

using testing::ElementsAre;

namespace {

class StoryDownloadTest : public StoryTest {
 protected:
  StoryDownloadTest() { Files::removeFolder("stories"); }
  ~StoryDownloadTest() override {
    Files::removeFolder("stories");
    app::setPkgConfig("storyPublicKey", _packagedKey);
  }

  std::string sign(std::string_view path, std::string_view text, int64_t signedAt = 1000) {
    return story::StoryFiles::sign(text, path, signedAt, _keys.secretKey);
  }

  // Lets the game download these files. Returns how often the downloader has called back.
  int download(const Value& paths) {
    app::setPkgConfig("storyPublicKey", _keys.publicKey);
    const auto web = make<HttpServer>(0, false, [this](const HttpServer::Question& question) {
      return HttpServer::Answer{served.contains(question.path) ? 200 : 404, served[question.path]};
    });
    const std::string root = StringFormat("http://127.0.0.1:{}", web->getPort());
    served["/index"] = paths ? writeJson(Value::map({{"cdnRoot", root}, {"updateList", paths}})) : "no index";
    const auto downloader = make<story::StoryDownloader>();
    int calls = 0;
    downloader->setUrl(root + "/index");
    downloader->run([&] { ++calls; });
    EXPECT_TRUE(playUntil([&] { return !downloader->getIsRunning(); }));
    director().getSandbox().forgetNames();
    return calls;
  }

  std::string sceneOf(std::string_view name) { return director().getSandbox().load(name)->scene; }

  std::map<std::string, std::string> served;

 private:
  SigningKeys _keys = makeSigningKeys();
  Value _packagedKey = app::pkgConfig()["storyPublicKey"];
};

}  // namespace

TEST_F(StoryDownloadTest, OnlySignedFilesStayAndOnlyInsideTheirFolder) {
  const std::string good = served["/a/b/x-1.2.story"] = sign("a/b/x-1.2.story", "story fresh\n  sleep 1\n");
  served["/a/changed.story"] = sign("a/changed.story", "story changed\n") + "  sleep 2\n";
  served["/a/elsewhere.story"] = good;
  served["/a/foreign.story"] =
      story::StoryFiles::sign("story foreign\n", "a/foreign.story", 1000, makeSigningKeys().secretKey);
  served["/out.story"] = served["/..\\out.story"] = served["/C:out.story"] = good;
  EXPECT_EQ(download(Value::list({"a/b/x-1.2.story", "a/changed.story", "a/elsewhere.story", "a/foreign.story",
                                  "a/missing.story", "../out.story", "/out.story", "..\\out.story", "C:out.story"})),
            1);
  EXPECT_THAT(Files::list("stories"), ElementsAre("a"));
  EXPECT_THAT(Files::list("stories/a"), ElementsAre("b"));
  EXPECT_FALSE(Files::exists("out.story"));
  EXPECT_EQ(sceneOf("fresh"), "fresh");

  EXPECT_EQ(download(Value::list()), 1);
  EXPECT_EQ(download({}), 0);
}

TEST_F(StoryDownloadTest, ADownloadReplacesWhatWasShippedForAsLongAsItLoads) {
  writeStories("story one scene=shipped\nstory two scene=shipped\n");
  const std::string newer = served["/own.story"] = sign("own.story", "story one scene=newer\nstory two\n  sleap 1\n");
  download(Value::list({"own.story"}));
  EXPECT_EQ(sceneOf("one"), "newer");
  EXPECT_EQ(sceneOf("two"), "shipped");
  served["/own.story"] = sign("own.story", "story one scene=older\n", 999);
  download(Value::list({"own.story"}));
  EXPECT_EQ(sceneOf("one"), "newer");
  Files::write("stories/own.story", newer + "\n");
  EXPECT_EQ(sceneOf("one"), "shipped");
}

TEST_F(StoryDownloadTest, AReleaseTakesBackWhatWasDownloadedBeforeIt) {
  writeStories("use own\nstory one scene=shipped\n  stand\n");
  writeForms("own", "define stand\n  sleep 1\n");
  served["/own.story"] = sign("own.story", "story one scene=downloaded\nstory two scene=downloaded\n");
  served["/forms/own.story"] = sign("forms/own.story", "define lie\n  sleep 1\n");
  download(Value::list({"own.story", "forms/own.story"}));
  EXPECT_EQ(sceneOf("one"), "downloaded");
  setReleaseTime(1001);
  EXPECT_EQ(sceneOf("one"), "shipped");
  EXPECT_EQ(sceneOf("two"), "downloaded");
  served["/own.story"] = sign("own.story", "story one scene=newest\n", 1002);
  download(Value::list({"own.story"}));
  EXPECT_EQ(sceneOf("one"), "newest");
}

TEST_F(StoryDownloadTest, TheSampleServersStoryComesWhenTheHomeScreenOpens) {
  GameConfigs::set("storyIndexUrl", server->getWebUrl() + "stories/index.json");
  director().notifyWaiting("enter_home_view");
  ASSERT_TRUE(playUntil([this] { return !director().getSandbox().getNames("DownloadTest").empty(); }));
  EXPECT_TRUE(director().getSandbox().load("DownloadTest"));
}
