#include <gtest/gtest.h>

#include "tests/engine/TemporaryFolder.h"

// Otherwise, the login would send a friend for an update although both sides fight the same battles.
TEST(BattleVersionTest, OnlyWhatDecidesABattleChangesItsVersion) {
  TemporaryFolder folder;
  Files::write("files.txt", "Blow.cpp\nBuff.csv\n");
  const auto digest = [&](const std::string& code, const std::string& table) {
    Files::write("Blow.cpp", code);
    Files::write("Buff.csv", table);
    const std::string command = "cmake -DSOURCE=" + folder.path() + " -DFILES=" + folder.path("files.txt") +
                                " -DFOLDERS=. -DOUTPUT=" + folder.path("version") + " -P cmake/BattleVersion.cmake";
    EXPECT_EQ(std::system(command.c_str()), 0);
    const std::string version = Files::readText("version").value_or("");
    return version.substr(0, version.find(' '));
  };
  const std::string version = digest("int a = 8 / 2;\nint b = 1;\n", "Id,Rate\nA,#1\n");
  EXPECT_EQ(version.size(), 64);
  EXPECT_EQ(digest("// Halves.\nint a = 8 / 2;  // 4\n\n  // One.\nint b = 1;\n", "# Rates.\nId,Rate\n# A's.\nA,#1\n"),
            version);
  EXPECT_NE(digest("int a = 8 / 2;\nint b = 2;\n", "Id,Rate\nA,#1\n"), version);
  EXPECT_NE(digest("int a = 8 / 2;\nint b = 1;\n", "Id,Rate\nA,#2\n"), version);
}
