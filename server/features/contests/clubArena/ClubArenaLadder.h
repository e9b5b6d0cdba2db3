#pragma once

#include <optional>
#include <string>
#include <vector>

#include "qel/rules/club/ClubArenaRules.h"
#include "server/world/Board.h"
#include "server/world/Calendar.h"

// A season of the club arena: a ladder for each of its themes, and the clubs by their members' summed scores.
// A row of a ladder keeps the `combat` and the `leader` of its team.
class ClubArenaLadder {
 public:
  // The running season. Whoever looks first has the townsfolk ranked.
  explicit ClubArenaLadder(GameServer& server);
  // The season of that time, unless nobody has looked at it.
  static std::optional<ClubArenaLadder> findPlayed(GameServer& server, int64_t time);

  // These need no ladder.
  static const Value& getConfig(const GameServer& server);
  static ClubArenaSeasonType getState(int64_t time);
  static Value describeSeason(const GameServer& server);
  // What the server keeps of a person and never tells in a diff: rivals, reports.
  static Ref<Record> getNotes(const Record& player);

  const CalendarPhase& getSeason() const { return _season; }
  const Value& getConfig() const { return *_config; }
  std::vector<std::string> getThemes() const;
  Board& open(std::string_view theme);
  Board openClubs() const;

  // 0 is none.
  int64_t getRank(std::string_view theme, const std::string& rid) { return open(theme).getPlace(rid); }
  // In the order of the themes.
  std::vector<int64_t> getRanks(const std::string& rid);
  int64_t getScore(const std::string& rid) { return ClubArenaRules::getTotalScore(*_config, getRanks(rid)); }
  // The best first, with those who have no score.
  std::vector<Board::Row> rankMembers(const std::string& clubId);
  // Those with a rank in any theme, without the townsfolk.
  std::vector<std::string> findPeople();
  Value describeRow(const Board::Row& row);

  // He takes the other's place, and leaves him his own; or the last one, if he had none.
  void exchange(std::string_view theme, Record& winner, Record& loser);
  // His row, if he has one, tells of his team as it is now.
  void noteTeam(std::string_view theme, const Record& player);
  void noteTeam(std::string_view theme, const std::string& rid, const Value& figures);
  // The townsfolk fight each other too: for today, some neighbours of equal score have changed places.
  void stirTownsfolk();
  void recountClub(const std::string& clubId);
  // After his ranks have changed: for his club and his chest.
  void followScore(Record& player);
  void clear();

 private:
  ClubArenaLadder(GameServer& server, const CalendarPhase& season);
  void rankTownsfolk();
  void noteMove(Board& ladder, const std::string& rid, int64_t from);

  GameServer& _server;
  CalendarPhase _season;
  const Value* _config;
  std::vector<Board> _ladders;
};
