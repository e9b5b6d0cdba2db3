#include <gmock/gmock.h>

#include <fstream>

#include "engine/files/Files.h"
#include "foundation/Log.h"
#include "tests/EveryTest.h"
#include "tests/engine/TemporaryFolder.h"

namespace {

class FilesTest : public testing::Test {
 protected:
  FilesTest() {
    setLogSink([this](LogLevel, std::string_view line) { log += std::string(line) + "\n"; });
  }
  ~FilesTest() override { setLogSink(nullptr); }

  void putOutside(const std::string& name, const std::string& content) {
    std::filesystem::create_directories(std::filesystem::path(folder.path(name)).parent_path());
    std::ofstream(folder.path(name)) << content;
  }

  TemporaryFolder folder;
  std::string log;
};

}  // namespace

TEST_F(FilesTest, WrittenFilesWinOverPackagedOnes) {
  putOutside("package/ui/a.txt", "packaged");
  putOutside("package/ui/b.txt", "packaged");
  Files::setRoots(folder.path("package"), folder.path("home"));
  EXPECT_EQ(Files::readText("asset/ui/a.txt"), "packaged");
  EXPECT_TRUE(Files::write("asset/ui/a.txt", "patched"));
  EXPECT_TRUE(Files::write("asset/ui/c.txt", "new"));
  EXPECT_EQ(Files::readText("asset/ui/a.txt"), "patched");
  EXPECT_THAT(Files::list("asset/ui"), testing::ElementsAre("a.txt", "b.txt", "c.txt"));
  EXPECT_TRUE(Files::remove("asset/ui/a.txt"));
  EXPECT_EQ(Files::readText("asset/ui/a.txt"), "packaged");
  EXPECT_EQ(Files::readText("asset/ui"), std::nullopt);
}

TEST_F(FilesTest, ALanguagesCopyComesFirst) {
  Files::write("asset/lang_book/a.txt", "every language");
  Files::write("asset/lang_book/b.txt", "every language");
  Files::write("asset/ja_lang_book/a.txt", "Japanese");
  Files::setLanguagePrefix("ja_");
  EXPECT_EQ(Files::readText("asset/lang_book/a.txt"), "Japanese");
  EXPECT_EQ(Files::readText("asset/lang_book/b.txt"), "every language");
  Files::setLanguagePrefix("");
  EXPECT_EQ(Files::readText("asset/lang_book/a.txt"), "every language");
}

TEST_F(FilesTest, NoNameLeadsOutOfTheWritableFolder) {
  expectError("outside the writable folder");
  Files::setRoots("assets", folder.path("home"));
  putOutside("precious.txt", "precious");
  for (std::string name : {"../precious.txt", "a/../../precious.txt", "/tmp/../precious.txt", "..", ".", "", "a/.."}) {
    EXPECT_FALSE(Files::write(name, "x")) << name;
    EXPECT_FALSE(Files::append(name, "x")) << name;
    EXPECT_FALSE(Files::remove(name)) << name;
    EXPECT_FALSE(Files::removeFolder(name)) << name;
  }
  EXPECT_FALSE(Files::write(folder.path("home/../precious.txt"), "x"));
  EXPECT_FALSE(Files::exists("../precious.txt"));
  EXPECT_EQ(Files::readText(folder.path("precious.txt")), "precious");
  EXPECT_TRUE(Files::write(Files::getWritablePath() + "a/b.txt", "x"))
      << "a full path below the writable folder must be allowed";
}

TEST_F(FilesTest, AFailedWriteLeavesTheOldFileAndSaysSo) {
  expectError("can't write");
  Files::write("a.txt", "old");
  Files::makeFolder("a.txt.new");  // `write` begins with a file of this name
  EXPECT_FALSE(Files::write("a.txt", "new"));
  EXPECT_EQ(Files::readText("a.txt"), "old");
  EXPECT_THAT(log, testing::HasSubstr("a.txt"));
}

TEST_F(FilesTest, UserDefaultsOutliveTheGame) {
  UserDefaults::setText("name", "Ann");
  UserDefaults::setInt("level", 12);
  UserDefaults::setFlag("music", true);
  UserDefaults::setText("gone", "x");
  UserDefaults::erase("gone");
  UserDefaults::flush();
  UserDefaults::reload();
  EXPECT_EQ(UserDefaults::getText("name"), "Ann");
  EXPECT_EQ(UserDefaults::getInt("level"), 12);
  EXPECT_TRUE(UserDefaults::getFlag("music"));
  EXPECT_EQ(UserDefaults::getText("gone", "default"), "default");
}

TEST_F(FilesTest, BrokenUserDefaultsAreReportedWithTheirPlaceAndKept) {
  expectError("userDefaults.json");
  Files::write("userDefaults.json", "{\n\"a\": 1,\n oops");
  UserDefaults::reload();
  EXPECT_EQ(UserDefaults::getInt("a", 7), 7);
  EXPECT_THAT(log, testing::HasSubstr("userDefaults.json: line 3"));
  UserDefaults::setInt("a", 2);
  UserDefaults::flush();
  UserDefaults::reload();
  EXPECT_EQ(UserDefaults::getInt("a"), 2);
  EXPECT_THAT(*Files::readText("userDefaults.json.broken"), testing::HasSubstr("oops"));
}

TEST_F(FilesTest, WhatFeaturesAddToAFileComesBeforeIt) {
  for (const char* name : {"tones.xml", "tones.shop.xml", "tones.shop.bak", "tonestwo.xml"})
    Files::write(std::string("songs/") + name, "x");
  EXPECT_EQ(Files::listWithAdditions("songs/tones.xml"),
            (std::vector<std::string>{"songs/tones.shop.xml", "songs/tones.xml"}));
}
