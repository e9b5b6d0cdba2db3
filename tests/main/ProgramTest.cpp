// Starts the game's program as a desktop does.

#include "tests/main/ProgramTest.h"

namespace fs = std::filesystem;

TEST_F(ProgramTest, FindsItsDataFromAnyFolder) {
  EXPECT_EQ(run(game + " --veteran --at 500 --shot picture.png"), 0);
  EXPECT_EQ(read("output"), "[info] Game is running...\n");
  EXPECT_TRUE(fs::exists(folder / "picture.png"));
  EXPECT_FALSE(fs::exists(folder / "qel/userDefaults.json"))
      << "a game that only takes a picture must store no settings";
}

TEST_F(ProgramTest, SaysWhatIsMissingBesideIt) {
  fs::copy_file(game, folder / "qel");
  EXPECT_EQ(run("./qel --shot picture.png"), 1);
  EXPECT_NE(read("output").find((folder / "assets").string() + " is missing"), std::string::npos) << read("output");
}

TEST_F(ProgramTest, SaysWhichFileWasCutOffWhileItWasCopied) {
  fs::copy_file(game, folder / "qel");
  for (const char* whole : {"assets", "stories"})
    fs::create_directory_symlink(fs::path(game).parent_path() / whole, folder / whole);
  const fs::path tables = folder / "gameConfig.db";
  fs::copy_file(fs::path(game).parent_path() / "gameConfig.db", tables);
  for (const int bytes : {300000, 0}) {
    fs::resize_file(tables, bytes);
    EXPECT_EQ(run("./qel --shot picture.png"), 1);
    EXPECT_NE(read("output").find(tables.string() + " is damaged"), std::string::npos) << read("output");
  }
}

TEST_F(ProgramTest, PlaysWhatIsBuiltInACheckoutThatItCannotWriteTo) {
  const fs::path root = fs::path(game).parent_path().parent_path().parent_path();
  EXPECT_EQ(run("root=" + root.string() + R"(
    mkdir -p game/tools game/build/bin
    cp $root/play game
    cp $root/tools/setup.sh game/tools
    printf '#!/bin/sh\necho plays "$@"' >game/build/bin/qel
    chmod +x game/build/bin/qel
    chmod -R a-w game
    [ $(id -u) != 0 ] || other='setpriv --reuid=65534 --clear-groups'
    $other game/play --veteran
    status=$?
    chmod -R u+w game
    exit $status)"),
            0);
  EXPECT_EQ(read("output"), "plays --veteran\n");
}

struct LossCase {
  const char *name, *script;
};
class DisplayLossTest : public ProgramTest, public testing::WithParamInterface<LossCase> {};

// The game is started in the background, where it hears no Ctrl+C.
TEST_P(DisplayLossTest, EndsTheGameInOrder) {
  const std::string script = R"(
    Xvfb -displayfd 3 3>display &
    screen=$!
    trap 'kill $screen 2>/dev/null' EXIT
    until [ -s display ]; do sleep 0.1; done
    DISPLAY=:$(cat display) timeout -s KILL 60 env --ignore-signal=INT GAME 2>log &
    guard=$!
    until grep -q 'Game is running' log; do kill -0 $guard || exit 99; sleep 0.1; done
    sleep 1
    game=$(ps -o pid= --ppid $guard)
    END
    wait $guard)";
  const auto put = [](std::string text, std::string_view word, std::string_view meaning) {
    return text.replace(text.find(word), word.size(), meaning);
  };
  EXPECT_EQ(run(put(put(script, "GAME", game), "END", GetParam().script)), 0) << read("output") << read("log");
  EXPECT_TRUE(fs::exists(folder / "qel/players.db"));
  EXPECT_FALSE(fs::exists(folder / "qel/players.db-wal")) << "the game has ended without closing its store";
}

INSTANTIATE_TEST_SUITE_P(
    Desktop, DisplayLossTest,
    testing::Values(LossCase{"ByItself", "kill -KILL $screen"}, LossCase{"WithItsTerminal", "kill -HUP $game"},
                    LossCase{"BeforeItIsTold", "kill -KILL $screen; kill $game"},
                    LossCase{"WhileItEnds",
                             "kill $game; until grep -q appWillTerminate log; do :; done; kill -KILL $screen"}),
    [](const auto& info) { return std::string(info.param.name); });
