/*
 * Checks how a Value is read, copied, changed and turned into JSON and back. Reading is forgiving,
 * so most mistakes show up as nothing or a default and not as an exception, and the tests compare
 * against exactly that.
 */
#include <gtest/gtest.h>

#include "foundation/Json.h"
#include "foundation/Value.h"

TEST(Value, ReadsWhatIsMissingAsNothing) {
  const Value answer = parseJson(R"({"hero":{"level":"12","names":["A","B"]}})");
  // The level is a text in the JSON, yet reads as a number.
  EXPECT_EQ(answer["hero"]["level"].asInt(), 12);
  EXPECT_EQ(answer["hero"]["names"][1].asText(), "B");
  // Looking further into nothing gives nothing again, so a chain needs no checks on the way.
  EXPECT_TRUE(answer["hero"]["names"][7]["deeper"].isNothing());
  EXPECT_EQ(answer["club"]["name"].asText(), "");
}

TEST(Value, PeopleReadRoundNumbersAndMachinesExactOnes) {
  const Value rate = 0.07 * 100;
  EXPECT_EQ(rate.asText(), "7");
  EXPECT_EQ(Value(-12.5).asText(), "-12.5");
  // The double is 7.000000000000001. Its text is rounded to "7", but JSON must keep enough digits
  // to read back the same double.
  EXPECT_EQ(parseJson(writeJson(rate)).asNumber(), 0.07 * 100);
}

TEST(Value, ACopyKeepsItsContentWhenTheOtherChanges) {
  Value first = Value::map({{"bag", Value::list({1, 2})}});
  Value second = first;
  // Changes a list inside the map, so the copy has to be independent at both levels.
  second.edit("bag").add(3);
  EXPECT_EQ(writeJson(first), R"({"bag":[1,2]})");
  EXPECT_EQ(writeJson(second), R"({"bag":[1,2,3]})");
}

TEST(Value, LargeMapsFindTheirKeysAfterErasing) {
  Value map;
  for (int i = 0; i < 100; ++i) map.set(std::to_string(i), i);
  EXPECT_EQ(map["57"].asInt(), 57);
  map.erase("3");
  // Key 57 was added after 3, so the lookup must still hold if erasing moves later entries.
  EXPECT_EQ(map["57"].asInt(), 57);
  EXPECT_FALSE(map.has("3"));
  map.set("new", 5);
  EXPECT_EQ(map["new"].asInt(), 5);
}

struct JsonCase {
  const char* name;
  const char* text;
  const char* written;  // null if the text isn't valid JSON
};

class JsonTest : public testing::TestWithParam<JsonCase> {};

TEST_P(JsonTest, ReadsAndWrites) {
  Value value = parseJson(GetParam().text);
  if (GetParam().written)
    EXPECT_EQ(writeJson(value), GetParam().written);
  else
    EXPECT_TRUE(value.isNothing());
}

INSTANTIATE_TEST_SUITE_P(
    Json, JsonTest,
    testing::Values(JsonCase{"Numbers", "[1, -2, 0.5, 1e3, 9007199254740993]", "[1,-2,0.5,1000,9007199254740993]"},
                    JsonCase{"Escapes", R"(["\u00e9\ud83d\ude00\n"])", "[\"é😀\\n\"]"},
                    JsonCase{"HalfACharacter", R"(["\ud83d"])", nullptr}, JsonCase{"CutOff", R"({"a":[1,2)", nullptr},
                    JsonCase{"TextBehind", "{} x", nullptr}, JsonCase{"Empty", "", nullptr}),
    [](const auto& info) { return std::string(info.param.name); });

TEST(Json, SaysWhereItBroke) {
  std::string problem;
  parseJson("{\n\"a\" 1}", &problem);
  EXPECT_EQ(problem, "line 2: expected ':'");
  // Nesting this deep must end as invalid JSON and not overflow the stack.
  EXPECT_TRUE(parseJson(std::string(100000, '[')).isNothing());
}

TEST(LargeMap, FindsWhatIsLeftAfterEveryErase) {
  constexpr int kCount = 300;
  Value map = Value::map();
  for (int i = 0; i < kCount; ++i) map.set(std::to_string(i), i);
  std::vector<bool> isErased(kCount);
  for (int step = 0; step < kCount; ++step) {
    // 77 and 300 share no factor, so the steps 0, 77, 154, 231, 8 and so on hit every key exactly
    // once, in a scattered order.
    const int gone = step * 77 % kCount;
    map.erase(std::to_string(gone));
    isErased[static_cast<size_t>(gone)] = true;
    // Looks up all the keys after each erase, since one erase could break the way to another key.
    // An erased key reads as the default, -1.
    for (int i = 0; i < kCount; ++i)
      ASSERT_EQ(map[std::to_string(i)].asInt(-1), isErased[static_cast<size_t>(i)] ? -1 : i)
          << "after " << step + 1 << " keys were erased";
  }
}
