#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "foundation/Json.h"
#include "server/core/Store.h"

namespace {

struct Ending {
  int status;
  std::string told;
};

Ending runProgram(const std::string& command, const std::string& before = "") {
  FILE* output = popen((before + BUILD_DIR "/bin/" + command + " 2>&1").c_str(), "r");
  std::string told;
  for (char line[512]; std::fgets(line, sizeof line, output);) told += line;
  const int status = pclose(output);
  return {WIFEXITED(status) ? WEXITSTATUS(status) : -1, told};
}

}  // namespace

TEST(BadStart, WhatCannotBeOpenedIsToldInASentence) {
  for (auto [options, sentence] :
       {std::pair{"--view bagVeiw", R"(There is no view "bagVeiw"; did you mean "bagView"?)"},
        std::pair{"--battle nope", R"(There is no battle "nope")"},
        std::pair{"--veteran --server http://127.0.0.1:1/", "--veteran is for the game's own world"}}) {
    const Ending ending = runProgram(std::string("qel --shot /dev/null ") + options);
    EXPECT_EQ(ending.status, 2);
    EXPECT_THAT(ending.told, testing::StartsWith(sentence));
  }
}

TEST(BadStart, AViewThatNeedsDataSaysSo) {
  for (const char* view : {"ArtifactLockView", "ArtifactPointInfoView", "ClubMemberInfoTipView"}) {
    const Ending ending = runProgram(std::string("qel --at 60 --shot /dev/null --view ") + view);
    EXPECT_NE(ending.status, -1) << "the program crashes on " << view;
    EXPECT_THAT(ending.told, testing::AnyOf(testing::HasSubstr("no artifact"), testing::HasSubstr("is for a member")));
  }
}

class PlayersFileTest : public testing::Test {
 protected:
  ~PlayersFileTest() override {
    for (const char* ending : {"", "-lock", "-shm", "-wal"}) std::filesystem::remove(path + ending);
  }
  Ending serve(const std::string& file, const std::string& before = "") {
    return runProgram("qel-server --port 0 --web-port 0 --database " + file, before);
  }
  std::string read() {
    std::stringstream content;
    content << std::ifstream(path).rdbuf();
    return content.str();
  }

  const std::string path = testing::TempDir() + "players_" + std::to_string(getpid());
};

TEST_F(PlayersFileTest, ADamagedOneIsLeftAsItIs) {
  for (const char* damage : {"", "update record set value = replace(value, ':1', 'x1')",
                             "insert into board values ('Tower', '100001_1', 1, 0, 0, '{')"}) {
    std::filesystem::remove(path);
    if (*damage) {
      Store store(path);
      store.findOrMake("player", "100001_1")->set("bag", parseJson(R"({"items":{"potion":1}})"));
      store.save();
      store.getDatabase().execute(damage);
    } else {
      std::ofstream(path) << std::string(5000, 'x');
    }
    const std::string content = read();
    const Ending ending = serve(path);
    EXPECT_EQ(ending.status, 1) << "the file was damaged by: " << (*damage ? damage : "5000 times \"x\"");
    EXPECT_THAT(ending.told, testing::HasSubstr("move it away"));
    EXPECT_EQ(read(), content);
  }
}

TEST_F(PlayersFileTest, OneThatCantBeWrittenIsRefusedAtTheStart) {
  const Ending ending = serve("/proc/players.db");
  EXPECT_EQ(ending.status, 1);
  EXPECT_THAT(ending.told, testing::HasSubstr("can't be saved"));
}

TEST_F(PlayersFileTest, NobodyIsToldToMoveAWholeOneAwayWhenTheDiskIsFull) {
  { const Store store(path); }
  const Ending ending = serve(path, "trap '' XFSZ; ulimit -f 0; ");
  EXPECT_EQ(ending.status, 1);
  EXPECT_THAT(ending.told, testing::HasSubstr("Make room on the disk"));
}

TEST_F(PlayersFileTest, BelongsToOneServerUntilThatIsGoneHoweverItWent) {
  int isOpen[2];
  ASSERT_EQ(pipe(isOpen), 0);
  const pid_t first = fork();
  if (first == 0) {
    const Store store(path);
    if (write(isOpen[1], "", 1) == 1) pause();
    std::_Exit(1);
  }
  char ready;
  ASSERT_EQ(::read(isOpen[0], &ready, 1), 1);
  const Ending second = serve(path);
  EXPECT_EQ(second.status, 1);
  EXPECT_THAT(second.told, testing::HasSubstr("open already"));
  kill(first, SIGKILL);
  waitpid(first, nullptr, 0);
  EXPECT_NO_THROW(Store{path});
}
