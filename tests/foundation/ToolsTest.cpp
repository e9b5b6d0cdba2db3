/*
 * Checks small helpers that don't depend on each other: splitting, containers, a state machine,
 * digests, UTF-8, numbers, a matrix and the logger. The logger is the one that keeps shared state
 * and writes files, so it has a fixture that clears both before and after each test.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "foundation/Clock.h"
#include "foundation/Digest.h"
#include "foundation/Floor.h"
#include "foundation/Heap.h"
#include "foundation/JuxLogger.h"
#include "foundation/Mat4.h"
#include "foundation/PriorityQueue.h"
#include "foundation/Queue.h"
#include "foundation/Random.h"
#include "foundation/Split.h"
#include "foundation/StateMachine.h"
#include "foundation/Utf8.h"

using testing::ElementsAre;

TEST(Split, KeepsEmptyPiecesAndTheRest) {
  EXPECT_THAT(split("a..b.", "."), ElementsAre("a", "", "b", ""));
  // The limit counts pieces, and the last piece keeps its separators.
  EXPECT_THAT(split("12_7_x", "_", 2), ElementsAre("12", "7_x"));
  EXPECT_THAT(split("", "#@#"), ElementsAre(""));
  EXPECT_THAT(splitAtAny("05:00-07:30", ":-"), ElementsAre("05", "00", "07", "30"));
  // The empty piece before the minus counts towards the limit, so the colon stays.
  EXPECT_THAT(splitAtAny("-05:00", ":-", 2), ElementsAre("", "05:00"));
}

TEST(Containers, GiveTheirElementsInOrder) {
  Heap<int> heap;
  for (int n : {3, 1, 2, 5, 4}) heap.insert(n);
  std::vector<int> order;
  while (auto top = heap.popTop()) order.push_back(*top);
  EXPECT_THAT(order, ElementsAre(1, 2, 3, 4, 5));

  PriorityQueue<char> byPriority;
  byPriority.insert('a', 2);
  byPriority.insert('b', 1);
  byPriority.insert('c', 1);
  // The smaller number goes first, and equal ones keep the order in which they were added.
  EXPECT_EQ(byPriority.popFront(), 'b');
  EXPECT_EQ(byPriority.popFront(), 'c');
  EXPECT_EQ(byPriority.popFront(), 'a');
  EXPECT_EQ(byPriority.popFront(), std::nullopt);

  Queue<int> queue;
  for (int n : {1, 2, 3, 2}) queue.pushBack(n);
  // Takes out only the first 2, which leaves 1, 3, 2.
  EXPECT_EQ(queue.remove(2), 2);
  EXPECT_EQ(queue.remove(9), std::nullopt);
  EXPECT_EQ(queue.popFront(), 1);
  EXPECT_EQ(queue.popFront(), 3);
  EXPECT_EQ(queue.size(), 1u);
}

TEST(StackStateMachine, GoesBackTheWayItCame) {
  struct Named : State<std::string> {
    explicit Named(std::string n) : name(std::move(n)) {}
    void enter(std::string& log, const Value&) override { log += "+" + name; }
    void exit(std::string& log, const Value&) override { log += "-" + name; }
    std::string name;
  };
  std::string log;
  StackStateMachine<std::string> machine(log);
  EXPECT_FALSE(machine.revertToPreviousState());
  auto a = make<Named>("A");
  machine.setInitialState(a);
  machine.changeState(make<Named>("B"));
  machine.changeState(make<Named>("C"));
  EXPECT_TRUE(machine.revertToPreviousState());
  // The initial state is set without being entered, so the log starts by leaving A. Going back
  // exits C and enters B like any other change.
  EXPECT_EQ(log, "-A+B-B+C-C+B");
  // Going back also takes B off the history; otherwise C or B would be the previous state now.
  EXPECT_TRUE(machine.getPreviousState() == a);
}

TEST(Digest, FollowsTheStandards) {
  EXPECT_EQ(md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
  // The usual check value of CRC-32.
  EXPECT_EQ(crc32("123456789"), 0xcbf43926u);
  // Lengths 0 to 4 cover texts with no padding, one sign and two signs.
  for (std::string text : {"", "f", "fo", "foo", "foob"}) EXPECT_EQ(base64Decode(base64Encode(text)), text);
  EXPECT_EQ(base64Encode("fo"), "Zm8=");
  EXPECT_EQ(base64Decode("%%%%"), "");
  EXPECT_NE(randomToken(), randomToken());
}

TEST(Utf8, CountsCharactersAndCutsBetweenThem) {
  EXPECT_EQ(utf8Length("a勇者é"), 4u);
  // The start counts from 0 and the last argument is a number of characters, not of bytes.
  EXPECT_EQ(utf8Substring("a勇者é", 1, 2), "勇者");
  EXPECT_EQ(utf8Substring("勇", 5), "");
  EXPECT_TRUE(isUtf8("勇者"));
  EXPECT_FALSE(isUtf8("\xE5\x8B"));
  // The two bytes begin a character of three that never ends, so each counts by itself, and the
  // "!" makes 3.
  EXPECT_EQ(utf8Length("\xE5\x8B!"), 3u);
  EXPECT_EQ(utf8Letters("aé勇😀\xE5"), U"aé勇😀\uFFFD");
}

TEST(Numbers, FloorForgivesAHairAndRandomRepeats) {
  EXPECT_EQ(tolerantFloor(114.99999999999999), 115);
  // This is 1.1 millionths short of 1, which is too much to pass for a rounding error.
  EXPECT_EQ(tolerantFloor(0.9999989), 0);
  EXPECT_EQ(tolerantFloor(-1), -1);

  Random first(7), second(7);
  // Seven places, so that faces 1 to 6 can serve as indexes; place 0 stays unused.
  std::vector<int> seen(7);
  for (int i = 0; i < 1000; ++i) {
    int64_t n = first.random(6);
    EXPECT_EQ(n, second.random(6));
    // Stops the test here, because n is used as an index below.
    ASSERT_TRUE(n >= 1 && n <= 6);
    ++seen[static_cast<size_t>(n)];
  }
  // A fair die gives about 167 of each.
  for (int face = 1; face <= 6; ++face) EXPECT_GT(seen[static_cast<size_t>(face)], 100);
  EXPECT_LT(first.random(), 1);
}

TEST(Mat4, MovesPointsAndTurnsVectors) {
  // The last four numbers are the shift, and y is doubled first: x is 1 + 5 and y is 2 * 1 + 6.
  // The point leaves out w, which must default to 1 for the shift to count.
  mat4::Matrix move{1, 0, 0, 0, 0, 2, 0, 0, 0, 0, 1, 0, 5, 6, 7, 1};
  mat4::Point p = mat4::transformPoint(move, {.x = 1, .y = 1});
  EXPECT_EQ(p.x, 6);
  EXPECT_EQ(p.y, 8);
  EXPECT_EQ(p.w, 1);
}

class JuxLoggerTest : public testing::Test {
 protected:
  JuxLoggerTest() {
    std::filesystem::remove_all(folder);
    Clock::setManual(true);
    JuxLogger::clear();
    JuxLogger::init(folder);
  }
  ~JuxLoggerTest() override {
    JuxLogger::clear();
    Clock::setManual(false);
    std::filesystem::remove_all(folder);
  }
  std::string read(const std::string& prefix) {
    std::stringstream text;
    for (const auto& file : std::filesystem::directory_iterator(folder))
      if (file.path().filename().string().starts_with(prefix)) text << std::ifstream(file.path()).rdbuf();
    return text.str();
  }
  // The process id keeps test runs that overlap from deleting each other's files.
  std::string folder = testing::TempDir() + "jux_logger_" + std::to_string(getpid());
};

TEST_F(JuxLoggerTest, WritesACategoryFromItsLevelOn) {
  JuxLogger::addLogger("ai", JuxLogger::WARN, {{.filename = "ai"}}, "[%level] %message");
  // A second logger for the same category is ignored; if it replaced the first, OFF would silence
  // the lines below.
  JuxLogger::addLogger("ai", JuxLogger::OFF, {});
  JuxLogger::error("ai", "too early");
  JuxLogger::enable();
  JuxLogger::info("ai", "too low");
  JuxLogger::error("ai", "frame: {} op: {}", 12);
  JuxLogger::error("other", "unknown");
  // An argument that is missing is written as "nil". The line logged before enable() and the one
  // below WARN are absent.
  EXPECT_EQ(read("ai"), "[ERROR] frame: 12 op: nil\n");
  EXPECT_NE(read("stdout").find("ERROR frame: 12 op: nil\n"), std::string::npos);
  EXPECT_EQ(read("stdout").find("too"), std::string::npos);

  Clock::step(24 * 3600 * 1000);
  JuxLogger::error("ai", "next day");
  auto files = std::filesystem::directory_iterator(folder);
  // Each day starts new files: two for "ai" and two for "stdout". The unknown category gets none.
  EXPECT_EQ(std::distance(begin(files), end(files)), 4);
}
