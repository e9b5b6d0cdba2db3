// The newcomer plays his first days, and keeps the pace that the tables are made for (docs/newcomer.md).
#include <gmock/gmock.h>

#include "tests/newcomer/Routine.h"

using testing::AllOf;
using testing::Ge;
using testing::Le;

namespace {

// By then all that the home screen has is open.
constexpr int kUsualDays = 4;
// Within so many days of its opening, something comes of each habit.
constexpr size_t kDaysToPlay = 4;

class FirstMonthTest : public Routine {
 protected:
  void expectEverythingMet() {
    const Habits all = listAllHabits();
    const auto expectMet = [&](const std::string& way, const Value& row) {
      EXPECT_TRUE(std::ranges::count(all, way, &Habit::way) > 0) << "he has no habit for " << way;
      EXPECT_TRUE(row["IsOccasional"].isOn() || _met.contains(way)) << "he never came to " << way;
    };
    for (const auto& [id, entry] : ConfigReader::getDataTable("HomeEntry").entries()) {
      const std::string hub = getHubOf(entry);
      if (hub.empty()) expectMet(id, entry);
      for (const auto& [cardId, card] : (hub.empty() ? _noCards : ConfigReader::getDataTable(hub)).entries())
        expectMet(id + "." + cardId, card);
    }
    for (const auto& [habit, days] : _daysKept)
      EXPECT_TRUE(days.size() < kDaysToPlay || _played.contains(habit)) << "nothing ever came of " << habit;
    EXPECT_TRUE(_day <= kDayOff + 1 || _played.contains("recovery")) << "nothing made up for his day off";
  }

  // But for one that only stands in for a step of another.
  void expectAllGuidesDone() {
    for (const auto& [name, row] : ConfigReader::getDataTable("Guide").entries())
      EXPECT_TRUE(hasSeenGuide(name) || (row["NotSaved"].isOn() && hasSeenGuide(row["NotSaved"].text()))) << name;
  }

  void expectThePace() {
    struct Milestone {
      size_t day;
      int least, most;
    };
    const std::vector<Diary::Day>& days = _diary.getDays();
    for (const auto& [day, least, most] : {Milestone{1, 10, 12}, {3, 14, 17}, {21, 28, 32}}) {
      if (day > days.size()) break;
      EXPECT_THAT(days[day - 1].level, AllOf(Ge(least), Le(most))) << "his level on day " << day;
    }
    EXPECT_GE(_diary.getHeroesBeforeSecondMap(), 3);
    EXPECT_GE(_diary.getHeroesAtLevel(10), 6);
    for (size_t day = 2; day < days.size(); ++day)
      EXPECT_FALSE(days[day - 2].hasOpenPoint && days[day - 2].lastPoint == days[day].lastPoint)
          << "since day " << day - 1 << " he doesn't get past " << days[day].lastPoint;
  }

  // About level 15. He takes part in everything, also in the events of a first week, and so earns more than most.
  void expectTheIncomes() {
    struct Income {
      const char* itemId;
      int64_t least, most;
    };
    for (const auto& [itemId, least, most] : {Income{"IR_Power", 400, 600},
                                              {"IR_Exp", 1500, 2300},
                                              {"IR_Gold", 60'000, 165'000},
                                              {"IR_Diamond", 300, 1000},
                                              {"IR_Arena", 100, 400},
                                              {"IR_Tower", 100, 500},
                                              {"IR_Club", 100, 600},
                                              {"IR_Adventure", 100, 400}})
      EXPECT_THAT(_diary.getMeanIncome(itemId, 2, kUsualDays), AllOf(Ge(least), Le(most))) << itemId << " a day";
  }

 private:
  const Value _noCards = Value::map();
};

}  // namespace

TEST_F(FirstMonthTest, HeMeetsEverythingIsNeverStuckAndKeepsThePace) {
  live(std::max(kUsualDays, getSetting("NEWCOMER_DAYS")));
  if (getSetting("NEWCOMER_DIARY")) std::printf("%s", _diary.describeSources().c_str());
  expectEverythingMet();
  expectAllGuidesDone();
  expectThePace();
  expectTheIncomes();
}
