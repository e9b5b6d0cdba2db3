#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "qel/rules/heroes/TeamRecord.h"

// Positions, substitute seats, the list of heroes.
enum class kHardTeamTouchArea { kUnKnow = 0, kFloor = 1, kStool = 2, kBottom = 3 };

struct TeamPlace {
  // From 0.
  int board = 0;
  kHardTeamTouchArea area = kHardTeamTouchArea::kFloor;
  // From 1.
  int number = 0;

  bool isSeat() const { return area == kHardTeamTouchArea::kStool; }
  friend auto operator<=>(const TeamPlace&, const TeamPlace&) = default;
};

// What one wave or team may hold.
struct BoardRules {
  int battleField = 9, maxHeroNumber = 6, maxStoolNum = 0;
  // Otherwise the last hero on its positions may not leave them.
  bool mayBeEmpty = false;
  // Nobody comes to these positions, and nobody leaves them.
  std::set<int> lockedPositions;
  // Its heroes may change places, but not leave it.
  bool keepsHeroes = false;
};

enum class MoveProblem { kNone, kFull, kLastHero, kLocked, kUsedUp, kMustStay };

// Who stands where while the player arranges his heroes, on one board or several. Nothing of it is saved.
class LineUp {
 public:
  // With the team that stands there at first: position to hero id, seat to hero id. Gives the board's index.
  int addBoard(BoardRules rules, const Value& positions = {}, const Value& seats = {});
  // The same from team data, with its first wave.
  int addTeam(BoardRules rules, const Value& team);
  // A hero stands on a board once, and on this many boards. At 1, putting him somewhere takes him from where he was.
  void setBoardsPerHero(int count) { _boardsPerHero = count; }
  int getBoardsPerHero() const { return _boardsPerHero; }

  int getBoardCount() const { return static_cast<int>(_rules.size()); }
  const BoardRules& getRules(int board) const { return _rules.at(static_cast<size_t>(board)); }
  const std::map<TeamPlace, std::string>& getHeroes() const { return _heroes; }
  // Empty where nobody stands.
  std::string getHeroId(TeamPlace place) const;
  std::vector<TeamPlace> findHero(std::string_view heroId) const;
  int getOnTeamCount(int board) const { return count(board, kHardTeamTouchArea::kFloor); }
  bool checkTeamFull(int board) const;
  bool checkTeamChange() const { return _heroes != _saved; }
  void markSaved() { _saved = _heroes; }

  Value getPositions(int board) const { return toMap(board, kHardTeamTouchArea::kFloor); }
  Value getSeats(int board) const { return toMap(board, kHardTeamTouchArea::kStool); }
  // One board as a team; all boards as the waves of one team.
  TeamRecord getTeam(int board) const { return {{getPositions(board)}, getSeats(board)}; }
  Value getTeamData(int board) const { return getTeam(board).toValue(); }
  TeamRecord getWaves() const;
  Value getWavesData() const { return getWaves().toValue(); }

  // Each changes nothing when it gives a problem. Who stood at the place goes back to the list, or swaps.
  MoveProblem put(const std::string& heroId, TeamPlace place);
  MoveProblem move(TeamPlace from, TeamPlace to);
  MoveProblem remove(TeamPlace place);
  // Empties the boards, and fills them in turn with the first of these heroes that are free, tanks in front.
  void oneKeyEmbattle(const std::vector<int>& boards, const std::vector<std::string>& strongestFirst);

 private:
  int count(int board, kHardTeamTouchArea area) const;
  Value toMap(int board, kHardTeamTouchArea area) const;
  bool isLocked(TeamPlace place) const;
  bool isOverfull(int board) const;
  bool isUsedUp(std::string_view heroId) const;
  MoveProblem adopt(LineUp changed, std::optional<TeamPlace> left);
  void fillBoard(int board, const std::vector<std::string>& strongestFirst);

  std::vector<BoardRules> _rules;
  std::map<TeamPlace, std::string> _heroes, _saved;
  int _boardsPerHero = 1;
};
