#include "qel/gameplay/heroes/team/view/LineUp.h"

#include <algorithm>

#include "qel/rules/heroes/TeamRules.h"

int LineUp::addBoard(BoardRules rules, const Value& positions, const Value& seats) {
  const int board = getBoardCount();
  const auto take = [&](const Value& places, kHardTeamTouchArea area, int last) {
    for (const auto& [key, heroId] : places.entries())
      if (const int number = Value(key).asInt32(); number >= 1 && number <= last && heroId.isOn())
        _heroes[{board, area, number}] = heroId.asText();
  };
  take(positions, kHardTeamTouchArea::kFloor, rules.battleField);
  take(seats, kHardTeamTouchArea::kStool, rules.maxStoolNum);
  _rules.push_back(std::move(rules));
  markSaved();
  return board;
}

int LineUp::addTeam(BoardRules rules, const Value& team) {
  const TeamRecord record = TeamRecord::fromValue(team);
  return addBoard(std::move(rules), record.getWave(0), record.seats);
}

std::string LineUp::getHeroId(TeamPlace place) const {
  const auto found = _heroes.find(place);
  return found == _heroes.end() ? "" : found->second;
}

std::vector<TeamPlace> LineUp::findHero(std::string_view heroId) const {
  std::vector<TeamPlace> places;
  for (const auto& [place, id] : _heroes)
    if (id == heroId) places.push_back(place);
  return places;
}

bool LineUp::checkTeamFull(int board) const {
  const BoardRules& rules = getRules(board);
  return getOnTeamCount(board) >= std::min(rules.maxHeroNumber, rules.battleField) &&
         count(board, kHardTeamTouchArea::kStool) >= rules.maxStoolNum;
}

TeamRecord LineUp::getWaves() const {
  TeamRecord team{.seats = getSeats(getBoardCount() - 1)};
  for (int board = 0; board < getBoardCount(); ++board) team.waves.push_back(getPositions(board));
  return team;
}

MoveProblem LineUp::put(const std::string& heroId, TeamPlace place) {
  if (isLocked(place)) return MoveProblem::kLocked;
  LineUp changed = *this;
  if (_boardsPerHero == 1)
    for (TeamPlace former : findHero(heroId)) {
      if (isLocked(former)) return MoveProblem::kLocked;
      changed._heroes.erase(former);
    }
  changed._heroes[place] = heroId;
  return adopt(std::move(changed), {});
}

MoveProblem LineUp::move(TeamPlace from, TeamPlace to) {
  if (isLocked(from) || isLocked(to)) return MoveProblem::kLocked;
  // The last hero may not leave the positions, not even if a substitute would take the place.
  if (!from.isSeat() && to.isSeat() && !getRules(from.board).mayBeEmpty && getOnTeamCount(from.board) == 1)
    return MoveProblem::kLastHero;
  LineUp changed = *this;
  std::swap(changed._heroes[from], changed._heroes[to]);
  std::erase_if(changed._heroes, [](const auto& entry) { return entry.second.empty(); });
  return adopt(std::move(changed), from);
}

MoveProblem LineUp::remove(TeamPlace place) {
  if (getRules(place.board).keepsHeroes) return MoveProblem::kMustStay;
  if (isLocked(place)) return MoveProblem::kLocked;
  LineUp changed = *this;
  changed._heroes.erase(place);
  return adopt(std::move(changed), place);
}

MoveProblem LineUp::adopt(LineUp changed, std::optional<TeamPlace> left) {
  if (left && !left->isSeat() && !getRules(left->board).mayBeEmpty && changed.getOnTeamCount(left->board) == 0)
    return MoveProblem::kLastHero;
  for (int board = 0; board < getBoardCount(); ++board)
    if (changed.isOverfull(board) && changed.getOnTeamCount(board) > getOnTeamCount(board)) return MoveProblem::kFull;
  for (const auto& [place, heroId] : changed._heroes)
    if (getHeroId(place) != heroId && changed.isUsedUp(heroId)) return MoveProblem::kUsedUp;
  *this = std::move(changed);
  return MoveProblem::kNone;
}

void LineUp::oneKeyEmbattle(const std::vector<int>& boards, const std::vector<std::string>& strongestFirst) {
  std::erase_if(_heroes, [&](const auto& entry) {
    return std::ranges::count(boards, entry.first.board) > 0 && !isLocked(entry.first);
  });
  for (int board : boards) fillBoard(board, strongestFirst);
}

void LineUp::fillBoard(int board, const std::vector<std::string>& strongestFirst) {
  std::vector<std::string> waiting = strongestFirst;
  std::erase_if(waiting, [&](const std::string& id) {
    const std::vector<TeamPlace> places = findHero(id);
    return std::ssize(places) >= _boardsPerHero || std::ranges::count(places, board, &TeamPlace::board) > 0;
  });
  const BoardRules& rules = getRules(board);
  const int room = std::max(0, std::min(rules.maxHeroNumber, rules.battleField) - getOnTeamCount(board));
  const TeamRecord team = TeamRecord::fromValue(TeamRules::lineUp(
      waiting, {.battleField = rules.battleField, .maxHeroNumber = room, .maxStoolNum = rules.maxStoolNum}));
  const Value wave = team.getWave(0);
  for (const auto& [position, heroId] : wave.entries())
    // The hero takes the position that suits them, or the next one that is free.
    for (int step = 0; step < rules.battleField; ++step) {
      const TeamPlace place{board, kHardTeamTouchArea::kFloor,
                            (Value(position).asInt32() - 1 + step) % rules.battleField + 1};
      if (!isLocked(place) && _heroes.emplace(place, heroId.asText()).second) break;
    }
  for (const auto& [seat, heroId] : team.seats.entries())
    _heroes[{board, kHardTeamTouchArea::kStool, Value(seat).asInt32()}] = heroId.asText();
}

int LineUp::count(int board, kHardTeamTouchArea area) const {
  return static_cast<int>(std::ranges::count_if(
      _heroes, [&](const auto& entry) { return entry.first.board == board && entry.first.area == area; }));
}

Value LineUp::toMap(int board, kHardTeamTouchArea area) const {
  Value places = Value::map();
  for (const auto& [place, heroId] : _heroes)
    if (place.board == board && place.area == area) places.set(std::to_string(place.number), heroId);
  return places;
}

bool LineUp::isLocked(TeamPlace place) const {
  return !place.isSeat() && getRules(place.board).lockedPositions.contains(place.number);
}

bool LineUp::isOverfull(int board) const { return getOnTeamCount(board) > getRules(board).maxHeroNumber; }

bool LineUp::isUsedUp(std::string_view heroId) const {
  const std::vector<TeamPlace> places = findHero(heroId);
  return std::ssize(places) > _boardsPerHero ||
         std::ranges::adjacent_find(places, {}, &TeamPlace::board) != places.end();
}
