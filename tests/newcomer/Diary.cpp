#include "tests/newcomer/Diary.h"

#include <utility>

#include "foundation/Format.h"
#include "qel/rules/PlayerExperience.h"
#include "server/core/Record.h"
#include "server/features/campaign/stage/Campaign.h"

namespace {

constexpr std::string_view kPurses[] = {"IR_Exp", "IR_Power", "IR_Gold", "IR_Diamond", "IR_Arena", "IR_Tower",
                                        "IR_Club", "IR_Adventure",
                                        // Materials that heroes need to evolve.
                                        "IM_Bandage", "IM_Weights", "IM_Milk", "IM_Belt"};

int64_t countAllExp(const Record& player) {
  return player["exp"].asInt() + PlayerExperience::getMissing(1, 0, player["level"].asInt());
}

}  // namespace

std::string Diary::watch(const Record& player) {
  std::string gains;
  const Value items = player["bag"]["items"];
  for (const std::string_view name : kPurses) {
    const std::string id(name);
    const int64_t held = id == "IR_Exp" ? countAllExp(player) : items[id]["count"].asInt();
    int64_t& before = _purses.try_emplace(id, held).first->second;
    const int64_t change = held - std::exchange(before, held), gain = std::max<int64_t>(0, change);
    if (change < 0) _expenses[id][_source] -= change;
    _income[id] += gain;
    _sources[id][_source] += gain;
    if (gain > 0) gains += StringFormat(" {} {}", id, gain);
  }
  const auto heroes = static_cast<int>(player["develop"]["heroes"].size());
  _heroesAtLevel[static_cast<int>(player["level"].asInt())] = heroes;
  if (!Campaign::isPassed(player, "M02P02")) _heroesBeforeSecondMap = heroes;
  return gains;
}

void Diary::noteFight(const std::string& pointId, bool hasWon, int day, int64_t combat) {
  if (hasWon && !_hurdles.contains(pointId)) return;
  Hurdle& hurdle = _hurdles.try_emplace(pointId, Hurdle{.firstDay = day}).first->second;
  hasWon ? hurdle.passedOnDay = day : ++hurdle.defeats;
  hurdle.combat = combat;
}

void Diary::closeDay(Day day) {
  day.purses = _purses;
  // On the day off nothing was noted, but `describe` wants an entry for each item of `kPurses`.
  for (const std::string_view id : kPurses) _income.try_emplace(std::string(id));
  day.income = std::exchange(_income, {});
  _days.push_back(std::move(day));
}

int Diary::getHeroesAtLevel(int level) const { return std::prev(_heroesAtLevel.upper_bound(level))->second; }

int64_t Diary::getMeanIncome(std::string_view itemId, int firstDay, int lastDay) const {
  int64_t sum = 0;
  for (const Day& day : _days)
    if (day.number >= firstDay && day.number <= lastDay) sum += day.income.find(itemId)->second;
  return sum / (lastDay - firstDay + 1);
}

std::string Diary::describe(const Day& day) {
  std::string line = StringFormat("day {:2} level {:2} heroes {:2} combat {:6} {}{}", day.number, day.level, day.heroes,
                                  day.combat, day.lastPoint, day.hasOpenPoint ? "!" : " ");
  for (const std::string_view id : kPurses)
    line += StringFormat(" {} {} +{}", id.substr(3), day.purses.find(id)->second, day.income.find(id)->second);
  return line;
}

std::string Diary::describeSources() const {
  std::string lines;
  const auto add = [&](const std::string& title, const Amounts& amounts) {
    lines += title;
    for (const auto& [source, amount] : amounts)
      if (const int64_t mean = amount / std::ssize(_days); mean > 0) lines += StringFormat(" {} {},", source, mean);
    lines.back() = '\n';
  };
  for (const auto& [id, sources] : _sources) add(id + " a day:", sources);
  for (const auto& [id, uses] : _expenses) add(id + " spent a day:", uses);
  return lines;
}

std::string Diary::describeHurdles() const {
  std::string lines;
  for (const auto& [pointId, hurdle] : _hurdles)
    lines += StringFormat("lost {} {} times, from day {} to {}\n", pointId, hurdle.defeats, hurdle.firstDay,
                          hurdle.passedOnDay);
  return lines;
}
