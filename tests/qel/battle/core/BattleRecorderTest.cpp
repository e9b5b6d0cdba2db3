#include <gtest/gtest.h>

#include "foundation/Json.h"
#include "qel/battle/core/records/BattleRecorder.h"
#include "qel/battle/core/records/BattleRecords.h"

namespace {

std::string courseOf(const IRecordsProvider& records, int frame) {
  std::string course;
  for (const auto& event : records.allRecordsAtFrame(frame))
    course += records.getTimelines()[event.timeline].id + ":" + std::string(event.name) + writeJson(event.data) + " ";
  return course;
}

}  // namespace

TEST(BattleRecorder, KeepsTheOrderOfAFrameThroughDumpAndRestore) {
  BattleRecorder recorder;
  recorder.startRecording(toValue(RecordsMeta()));
  recorder.gotoFrame(5);
  const int main = recorder.newTimeline("$MAIN", kMainTimeline),
            unit = recorder.newTimeline("H001#a_1_1", kUnitTimeline);
  recorder.recordEvent(main, "One", 1);
  recorder.recordEvent(unit, "Two");
  recorder.recordEvent(main, "Three");
  recorder.gotoFrame(7);
  EXPECT_FALSE(recorder.hasReachedEnding(100));
  recorder.endRecording();

  BattleRecorder restored;
  restored.restoreRecords(parseJson(writeJson(recorder.dumpRecords())));
  EXPECT_EQ(courseOf(restored, 5), "$MAIN:One1 H001#a_1_1:Twonull $MAIN:Threenull ");
  EXPECT_EQ(restored.allNewTimelinesAtFrame(5).size(), 2u);
  EXPECT_FALSE(restored.hasReachedEnding(7));
  EXPECT_TRUE(restored.hasReachedEnding(8));
  EXPECT_EQ(writeJson(restored.dumpRecords()), writeJson(recorder.dumpRecords()));

  EXPECT_THROW(recorder.newTimeline("$MAIN", kMainTimeline), std::logic_error);
  EXPECT_THROW(recorder.recordEventAtFrame(unit, 4, "TooEarly"), std::logic_error);
  EXPECT_THROW(recorder.recordEvent("nobody", "Lost"), std::logic_error);
}

TEST(BattleRecorder, LeavesOutWhatAForeignRecordHoldsOutsideItsFrames) {
  BattleRecorder recorder;
  recorder.restoreRecords(parseJson(R"({"maxframe": 10, "timelines": {
      "x": {"type": "Unit", "order": -3, "keyframes": [
          {"f": -1, "evts": [{"i": 1, "e": "Before"}]},
          {"f": 2000000000, "evts": [{"i": 1, "e": "After"}]},
          {"f": 3, "evts": [{"i": 2000000000, "e": "B"}, {"i": -5, "e": "A"}]}]},
      "broken": 7}})"));
  EXPECT_EQ(courseOf(recorder, 3), "x:Anull x:Bnull ");
  EXPECT_EQ(courseOf(recorder, -1), "");
  EXPECT_EQ(courseOf(recorder, 2000000000), "");
}

struct RecordsCase {
  const char* name;
  const char* timeline;
  const char* problem;
};

class CheckRecordsTest : public testing::TestWithParam<RecordsCase> {};

TEST_P(CheckRecordsTest, NamesTheFirstFault) {
  const Value records = parseJson(std::string(R"({"maxframe": 10, "timelines": {"p": )") + GetParam().timeline + "}}");
  ASSERT_TRUE(records.isMap());
  EXPECT_EQ(checkRecords(records), GetParam().problem);
}

INSTANTIATE_TEST_SUITE_P(
    Battle, CheckRecordsTest,
    testing::Values(
        RecordsCase{"WrongType", R"({"type": "Horse"})", "timeline p: unknown type \"Horse\""},
        RecordsCase{"WrongBeginning",
                    R"({"type": "Player", "keyframes": [{"f": 1, "evts": [{"i": 1, "e": "SynE", "d": [1]}]}]})",
                    "frame 1, p, SynE: a player's first event is \"NewPlayer\""},
        RecordsCase{
            "MissingField",
            R"({"type": "BattleMainLine", "keyframes": [{"f": 1, "evts": [{"i": 1, "e": "Finish", "d": {"result": 1}}]}]})",
            "frame 1, p, Finish: no \"reason\""},
        RecordsCase{
            "UnknownField",
            R"({"type": "BattleMainLine", "keyframes": [{"f": 2, "evts": [{"i": 1, "e": "SyncTime", "d": {"time": 1, "paused": false, "tiem": 1}}]}]})",
            "frame 2, p, SyncTime: unknown field \"tiem\""},
        RecordsCase{"WrongLine",
                    R"({"type": "BattleMainLine", "keyframes": [{"f": 2, "evts": [{"i": 1, "e": "Died"}]}]})",
                    "frame 2, p, Died: doesn't belong on a timeline of this type"},
        RecordsCase{"InOrder",
                    R"({"type": "BattleMainLine", "keyframes": [{"f": 2, "evts": [{"i": 1, "e": "GoFighting"}]}]})",
                    ""}),
    [](const auto& info) { return std::string(info.param.name); });
