#include "server/features/challenges/tower/TowerPhase.h"

#include "database/DataReader.h"

TowerPhase::TowerPhase(CalendarPhase time)
    : _time(std::move(time)),
      _id(_time.variant + '_' + _time.name),
      _config(DataReader::requireRecordById("TowerPhase", _id)) {}

std::vector<TowerPhase> TowerPhase::listSeason() const {
  std::vector<TowerPhase> phases;
  for (int64_t start = _time.runStart; start < _time.runEnd; start = phases.back()._time.end)
    phases.push_back(at(start));
  return phases;
}

TowerPhase::Goal TowerPhase::getGoal() const {
  switch (_config["StageType"].asInt()) {
    case 1: return Goal::kFloors;
    case 2: return Goal::kFlawlessWins;
    case 3:
    case 6: return Goal::kScore;
    case 4: return Goal::kHeroesBeaten;
    case 5: return Goal::kStars;
    case 7: return Goal::kBestDay;
    case 8:
    case 9: return Goal::kBoxes;
    default: return Goal::kNone;
  }
}

bool TowerPhase::ranksClubs() const { return getGoal() == Goal::kScore || _config["StageType"] == "9"; }

const Value& TowerPhase::getFloor(int index) const {
  return DataReader::getRecordById("TowerChallenge", _config["LevelIndex"][index - 1].text());
}
