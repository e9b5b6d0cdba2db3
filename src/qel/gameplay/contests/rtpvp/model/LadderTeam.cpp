#include "qel/gameplay/contests/rtpvp/model/LadderTeam.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/rules/heroes/TeamRecord.h"

namespace {

constexpr int kDefaultHeroLimit = 6, kAutomaticPositions = 6, kMostPositions = 9;

const Value& getPickedHero(const std::string& id) { return ConfigReader::requireRecordById("RTPKHeroBase", id); }

int getTypeOrder(const std::string& heroId) {
  const Value& type = getPickedHero(heroId)["Type"];
  return type == "TANK" ? 1 : type == "DPS" ? 2 : 3;
}

}  // namespace

LadderTeam::LadderTeam(Heroes picks, const Value& limits)
    : _picks(std::move(picks)), _bench(_picks), _maxSubNum(limits["maxSubNum"].asInt32()) {
  const int positions = std::clamp(limits["battleField"].asInt32(kMostPositions), 1, kMostPositions);
  _lineUp.addBoard({.battleField = positions,
                    .maxHeroNumber = std::min(limits["maxHeroNumber"][0].asInt32(kDefaultHeroLimit), positions)});
}

void LadderTeam::sortHeroList(Heroes& heroes) {
  std::ranges::sort(heroes, {},
                    [](const std::string& id) { return std::pair(-getPickedHero(id)["BattleValue"].asInt(), id); });
}

LadderTeam::Heroes LadderTeam::getSortHeroList() const {
  Heroes heroes = _picks;
  sortHeroList(heroes);
  std::ranges::stable_sort(heroes, {}, getTypeOrder);
  return heroes;
}

void LadderTeam::updateBench() {
  const size_t before = _bench.size();
  const auto isFielded = [this](const std::string& id) { return !_lineUp.findHero(id).empty(); };
  std::erase_if(_bench, isFielded);
  for (const std::string& id : _picks)
    if (!isFielded(id) && std::ranges::count(_bench, id) == 0) _bench.push_back(id);
  if (_bench.size() > before) sortHeroList(_bench);
}

void LadderTeam::fill() {
  Value positions = Value::map();
  for (const std::string& id : getSortHeroList())
    if (std::ssize(positions) < getMaxHeroNumber()) positions.set(std::to_string(positions.size() + 1), id);
  const BoardRules rules = _lineUp.getRules(0);
  _lineUp = {};
  _lineUp.addBoard(rules, positions);
  updateBench();
  sortHeroList(_bench);
}

Value LadderTeam::makeTeamData() const {
  auto next = _bench.begin();
  const auto takeFromBench = [&](int count) {
    Value places = Value::map();
    while (std::ssize(places) < count && next != _bench.end()) places.set(std::to_string(places.size() + 1), *next++);
    return places;
  };
  const Value wave =
      getHeroCount() > 0 ? _lineUp.getPositions(0) : takeFromBench(std::min(getMaxHeroNumber(), kAutomaticPositions));
  return TeamRecord{{wave}, takeFromBench(_maxSubNum)}.toSingleWaveValue();
}
