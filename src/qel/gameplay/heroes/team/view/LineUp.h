#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "qel/rules/heroes/TeamRecord.h"

// The areas of the screen: `kFloor` has the positions, `kStool` the substitutes' seats, `kBottom` the list of heroes.
enum class kHardTeamTouchArea { kUnKnow = 0, kFloor = 1, kStool = 2, kBottom = 3 };

struct TeamPlace {
  // The index of the board, from 0.
  int board = 0;
  kHardTeamTouchArea area = kHardTeamTouchArea::kFloor;
  // The number of the position or seat, from 1.
  int number = 0;

  bool isSeat() const { return area == kHardTeamTouchArea::kStool; }
  friend auto operator<=>(const TeamPlace&, const TeamPlace&) = default;
};

// What one wave or team may hold.
struct BoardRules {
  int battleField = 9, maxHeroNumber = 6, maxStoolNum = 0;
  // False if the board needs a hero: `move` and `remove` keep the last one on its positions. Only `put` can still take
  // that hero to another board.
  bool mayBeEmpty = false;
  // Positions that no hero can take or leave.
  std::set<int> lockedPositions;
  // True if the board's heroes may change places, but not leave the board. Only `remove` checks this: a hero from the
  // list could still replace one of them.
  bool keepsHeroes = false;
};

enum class MoveProblem { kNone, kFull, kLastHero, kLocked, kUsedUp, kMustStay };

// Tells who stands where while the player arranges heroes on one board or several. It saves nothing by itself.
class LineUp {
 public:
  // Adds a board and returns its index. `positions` and `seats` map numbers to the ids of the heroes who stand there.
  int addBoard(BoardRules rules, const Value& positions = {}, const Value& seats = {});
  // Like `addBoard`, but takes the heroes from the first wave and the substitutes of team data.
  int addTeam(BoardRules rules, const Value& team);
  // Sets on how many boards a hero may stand, once on each. If it is 1, a hero who is put somewhere leaves the former
  // place.
  void setBoardsPerHero(int count) { _boardsPerHero = count; }
  int getBoardsPerHero() const { return _boardsPerHero; }

  int getBoardCount() const { return static_cast<int>(_rules.size()); }
  const BoardRules& getRules(int board) const { return _rules.at(static_cast<size_t>(board)); }
  const std::map<TeamPlace, std::string>& getHeroes() const { return _heroes; }
  // Returns "" if nobody stands there.
  std::string getHeroId(TeamPlace place) const;
  std::vector<TeamPlace> findHero(std::string_view heroId) const;
  int getOnTeamCount(int board) const { return count(board, kHardTeamTouchArea::kFloor); }
  bool checkTeamFull(int board) const;
  bool checkTeamChange() const { return _heroes != _saved; }
  void markSaved() { _saved = _heroes; }

  Value getPositions(int board) const { return toMap(board, kHardTeamTouchArea::kFloor); }
  Value getSeats(int board) const { return toMap(board, kHardTeamTouchArea::kStool); }
  // Returns one board as a team.
  TeamRecord getTeam(int board) const { return {{getPositions(board)}, getSeats(board)}; }
  Value getTeamData(int board) const { return getTeam(board).toValue(); }
  // Returns all boards as the waves of one team, with the substitutes of the last board.
  TeamRecord getWaves() const;
  Value getWavesData() const { return getWaves().toValue(); }

  // If one of these returns a problem, nothing has changed. A hero who already stands at the place goes back to the
  // list with `put`, and swaps places with `move`.
  MoveProblem put(const std::string& heroId, TeamPlace place);
  MoveProblem move(TeamPlace from, TeamPlace to);
  MoveProblem remove(TeamPlace place);
  // Empties the boards except for locked positions, and fills them one after another with the first of these heroes who
  // are free, tanks in front.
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
