#pragma once

#include <optional>
#include <string>
#include <vector>

#include "qel/rules/club/ClubArenaRules.h"
#include "server/world/Board.h"
#include "server/world/Calendar.h"

// A season of the club arena: a ladder for each of its themes, and the board of clubs by the summed scores of their
// members. Each row of a ladder also holds the `combat` and the `leader` of the player's team.
class ClubArenaLadder {
 public:
  // Opens the running season. If nobody has looked at it before, this ranks the townsfolk.
  explicit ClubArenaLadder(GameServer& server);
  // Returns the season of that time, or `std::nullopt` if nobody has looked at it.
  static std::optional<ClubArenaLadder> findPlayed(GameServer& server, int64_t time);

  // The following static functions need no open season, and so don't rank the townsfolk.
  static const Value& getConfig(const GameServer& server);
  static ClubArenaSeasonType getState(int64_t time);
  static Value describeSeason(const GameServer& server);
  // Returns what the server keeps of a player outside the data that the game receives: rivals and reports.
  static Ref<Record> getNotes(const Record& player);

  const CalendarPhase& getSeason() const { return _season; }
  const Value& getConfig() const { return *_config; }
  std::vector<std::string> getThemes() const;
  Board& open(std::string_view theme);
  Board openClubs() const;

  // Returns 0 if the player has no rank in the theme.
  int64_t getRank(std::string_view theme, const std::string& rid) { return open(theme).getPlace(rid); }
  // Returns the player's rank in each theme, in their order.
  std::vector<int64_t> getRanks(const std::string& rid);
  int64_t getScore(const std::string& rid) { return ClubArenaRules::getTotalScore(*_config, getRanks(rid)); }
  // Returns the members of a club by their score, the best first. Members without a score are listed, too.
  std::vector<Board::Row> rankMembers(const std::string& clubId);
  // Returns all people who have a rank in any theme, without the townsfolk.
  std::vector<std::string> findPeople();
  Value describeRow(const Board::Row& row);

  // Gives the winner the loser's place, and the loser the winner's. A winner without a rank first gets the last place.
  void exchange(std::string_view theme, Record& winner, Record& loser);
  // Writes the combat and leader of the player's present team into the player's row, if there is one.
  void noteTeam(std::string_view theme, const Record& player);
  void noteTeam(std::string_view theme, const std::string& rid, const Value& figures);
  // Lets some neighbours among the townsfolk change places, as if they had fought today. Their scores stay the same.
  void stirTownsfolk();
  void recountClub(const std::string& clubId);
  // Brings the player's club and chest up to date after a change of the player's ranks.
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
