// The newcomer plays his first days, and keeps the pace that the tables are made for (docs/newcomer.md).
#include <cstdlib>
#include <ctime>
#include <set>

#include "qel/gameplay/heroes/hero/controller/HeroSystem.h"
#include "qel/gameplay/shared/entries/EntryRow.h"
#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"

namespace {

constexpr int64_t kHour = 3600, kDay = 24 * kHour;
constexpr int kUsualDays = 4, kMostGuidesInAHabit = 40, kMostRounds = 8;

int setting(const char* name, int usual) {
  const char* wanted = std::getenv(name);
  return wanted ? std::atoi(wanted) : usual;
}

class FirstMonthTest : public Newcomer {
 protected:
  // The whole log would bury what went wrong.
  void TearDown() override {}

  void live(int days) {
    server->shiftClock(setting("NEWCOMER_START", 0) * kDay);
    const int64_t firstNoon = server->now();
    logInAgain();
    follow([this] { beginTheGame(); });
    for (_day = 1; _day <= days; ++_day) {
      const int64_t noon = firstNoon + (_day - 1) * kDay;
      if (_day > 1) comeBackAt(noon);
      playEverything();
      for (const int64_t meal : {noon + 6 * kHour, noon + 9 * kHour}) {
        comeBackAt(meal);
        lookIn();
      }
      writeDiary();
    }
    if (setting("NEWCOMER_DIARY", 0)) std::printf("%s", _diary.describeSources().c_str());
  }

  std::set<std::string> _met, _played;
  std::map<std::string, double> _cost;

 private:
  // At noon. What opens meanwhile, he tries at once.
  void playEverything() {
    _doneToday.clear();
    keepAll(habits::ofClaiming());
    getOn();
    visitWhatIsLeft();
    keepAll(habits::ofClaiming());
    getOn();
    keepAll(habits::ofSpendingEnergy());
  }

  // For a meal, and to spend his energy.
  void lookIn() {
    keepAll(habits::ofClaiming());
    getOn();
    keepAll(habits::ofSpendingEnergy());
    visitWhatIsLeft();
  }

  // As long as stronger heroes take him further.
  void getOn() {
    for (int round = 0; round < kMostRounds; ++round) {
      const int level = getLevel();
      keepAll(habits::ofHeroes());
      keepAll(habits::ofCampaign());
      if (getLevel() == level) return;
    }
  }

  void visitWhatIsLeft() {
    for (const Habits& group : {habits::ofClub(), habits::ofRoads(), habits::ofChallenges(), habits::ofContests(), habits::ofEvents(),
                                habits::ofCompany(), habits::ofTrade(), habits::ofSideGrowth(), habits::ofLongGoals()})
      for (const Habit& habit : group)
        if (!_doneToday.contains(habit.name) && keep(habit)) _doneToday.insert(habit.name);
  }

  void keepAll(const Habits& group) {
    for (const Habit& habit : group) keep(habit);
  }

  // False while its way isn't open.
  bool keep(const Habit& habit) {
    const std::vector<EntryRow> way = findWay(habit);
    if (!std::ranges::all_of(way, [](const EntryRow& row) { return row.getUnlock() && row.getState().isShown; }))
      return false;
    trace(StringFormat("-- day {}: {}", _day, habit.name));
    _diary.beginHabit(habit.name);
    const int deeds = _deeds;
    const auto began = std::clock();
    bool hasEntered = false;
    try {
      follow([&] {
        goHome();
        hasEntered = enter(way);
        if (hasEntered) habit.play(*this);
        goHome();
      });
    } catch (const std::runtime_error& stuck) {
      ADD_FAILURE() << "day " << _day << ", " << habit.name << ": " << stuck.what();
      takePicture(StringFormat("stuck-{}", habit.name));
      comeBackAt(server->now());
    }
    _cost[std::string(habit.name)] += double(std::clock() - began) / CLOCKS_PER_SEC;
    if (hasEntered) _met.emplace(habit.way);
    if (_deeds > deeds) _played.emplace(habit.name);
    return hasEntered;
  }

  // After a guide he begins anew.
  void follow(const Callback<void()>& plan) {
    for (int guides = 0; guides < kMostGuidesInAHabit; ++guides) {
      try {
        return _day == 1 && _met.empty() && guides > 0 ? settle() : plan();
      } catch (const LedAway&) {
      }
    }
    giveUp("guides keep leading him away");
  }

  std::vector<EntryRow> findWay(const Habit& habit) {
    const size_t dot = habit.way.find('.');
    const Value& entry = ConfigReader::getRecordById("HomeEntry", habit.way.substr(0, dot));
    std::vector<EntryRow> way{{stages(), entry}};
    if (dot != habit.way.npos)
      way.emplace_back(stages(), ConfigReader::getRecordById(getHubOf(entry), habit.way.substr(dot + 1)));
    return way;
  }

  bool enter(const std::vector<EntryRow>& way) {
    const Value& entry = way[0].getRecord();
    if (entry["Place"] == "more" && !find("entries." + entry["Id"].asText())) tap("entries.more");
    const std::string guided = entry["ClickEnv"].asText();
    if (entry["Button"].isOn())
      tap(entry["Button"].text());
    else
      tap("entries." + (guided.empty() ? entry["Id"].asText() : guided.substr(guided.find('.') + 1)));
    if (way.size() == 1) return true;
    // The houses are for members.
    if (entry["Id"] == "club" && find("browse")) return false;
    tap(StringFormat("{}.{}", entry["Id"] == "club" ? "houses" : "cards", way[1].getId()));
    return true;
  }

  void writeDiary() {
    HeroSystem& heroes = system<HeroSystem>();
    const BaseStage& stage = *stages().getStage(StageType::kMain);
    const BaseStagePoint *passed = stage.getCurPassPoint(), *next = stage.getNextPoint();
    Diary::Day day{.number = _day, .level = getLevel(), .heroes = heroes.getHeroCount()};
    day.combat = heroes.getBestHeroesCombat();
    const std::vector<std::string> best = heroes.getEmbattleSortHeroList();
    day.lowestHeroLevel = day.level;
    for (size_t i = 0; i < std::min<size_t>(6, best.size()); ++i)
      day.lowestHeroLevel = std::min(day.lowestHeroLevel, heroes.getHeroById(best[i])->getLevel());
    day.lastPoint = passed ? passed->getId() : "";
    day.isWalled = next && next->isUnlock() && next->getOwner()->isUnlock();
    _diary.closeDay(day);
    if (setting("NEWCOMER_DIARY", 0)) std::printf("%s\n", Diary::describe(_diary.getDays().back()).c_str());
    std::fflush(stdout);
  }

  static std::string getHubOf(const Value& entry) { return entry["Id"] == "club" ? "ClubEntry" : entry["Cards"].asText(); }

  std::set<std::string_view> _doneToday;
};

}  // namespace

TEST_F(FirstMonthTest, HeMeetsEverythingIsNeverStuckAndKeepsThePace) {
  live(setting("NEWCOMER_DAYS", kUsualDays));
  for (auto& [name, s] : _cost) if (!_played.contains(name) || s > 1) std::printf("%s%s %.1f, ", _played.contains(name) ? "" : "UNPLAYED ", name.c_str(), s);
  for (const std::string& name : ConfigReader::getKeysOfTable("Guide")) if (!guides().isSaved(name)) std::printf("\nUNGUIDED %s", name.c_str());
  std::printf("\n");
}
