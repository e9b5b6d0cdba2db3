#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>

namespace {

struct Ending {
  int status;
  std::string told;
};

Ending runProgram(const std::string& command) {
  FILE* output = popen((BUILD_DIR "/bin/" + command + " 2>&1").c_str(), "r");
  std::string told;
  for (char line[512]; std::fgets(line, sizeof line, output);) told += line;
  const int status = pclose(output);
  return {WIFEXITED(status) ? WEXITSTATUS(status) : -1, told};
}

}  // namespace

TEST(BadStart, AnUnknownViewOrBattleIsToldInASentence) {
  for (auto [options, sentence] :
       {std::pair{"--view bagVeiw", R"(There is no view "bagVeiw"; did you mean "bagView"?)"},
        std::pair{"--battle nope", R"(There is no battle "nope")"}}) {
    const Ending ending = runProgram(std::string("qel --shot /dev/null ") + options);
    EXPECT_EQ(ending.status, 2);
    EXPECT_THAT(ending.told, testing::StartsWith(sentence));
  }
}

TEST(BadStart, ADamagedFileOfPlayersIsLeftAsItIs) {
  const std::string path = testing::TempDir() + "damaged_players_" + std::to_string(getpid());
  const std::string content(5000, 'x');
  std::ofstream(path) << content;
  const Ending ending = runProgram("qel-server --port 0 --web-port 0 --database " + path);
  EXPECT_EQ(ending.status, 1);
  EXPECT_THAT(ending.told, testing::HasSubstr("move it away"));
  std::string left;
  std::ifstream(path) >> left;
  EXPECT_EQ(left, content);
  std::filesystem::remove(path);
}
