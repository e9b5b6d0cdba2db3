#pragma once

#include <optional>
#include <string>
#include <vector>

#include "server/core/BoardTable.h"
#include "server/core/ServerHook.h"
#include "server/world/Mail.h"

// A leaderboard, named by its `RankType` number and a sub id (a run, a point, a club). It holds players, the highest
// score first, unless the table "Board" says otherwise. Of equal scores the second key decides, then who was first.
//
//   Board(server, kTowerBoard, season.run).keepBest(rid, {.score = 1200, .extra = Value::map({{"floor", 12}})});
class Board {
 public:
  struct Score {
    int64_t score = 0, second = 0;
    Value extra;
  };
  struct Row : Score {
    std::string id;
    // From 1.
    int64_t place = 0;
  };

  Board(GameServer& server, int type, const Value& subId = {});
  // With a row that stands in no table.
  Board(GameServer& server, int type, const Value& subId, Value rules);

  GameServer& getServer() const { return _server; }
  const std::string& getSubId() const { return _subId; }

  // With the same score as before he keeps his place.
  void set(const std::string& id, const Score& score);
  // Gives the new score.
  int64_t add(const std::string& id, int64_t points, const Value& extra = {});
  // Gives whether it was better.
  bool keepBest(const std::string& id, const Score& score);
  void remove(const std::string& id);
  void clear();
  // Whatever their sub ids.
  static void clearAll(GameServer& server, int type);
  // Those of runs that nobody looks at any more, by the `KeptDays` of the table "Board".
  static void clearOldRuns(GameServer& server);

  // For ladders: whoever isn't on it yet gets the last place; two change places. Gives his place.
  int64_t join(const std::string& id, const Value& extra = {});
  void swapPlaces(const std::string& one, const std::string& other);

  int64_t getTotal();
  // 0 for one who isn't on it.
  int64_t getPlace(const std::string& id);
  std::optional<Row> find(const std::string& id);
  std::optional<Row> findAt(int64_t place);
  // Both included; as many of them as there are.
  std::vector<Row> getRows(int64_t first, int64_t last);
  std::vector<Row> getNeighbours(const std::string& id, int64_t above, int64_t below);

  // For the game: {rank, value} and the extra fields, with `Players::describe` as he is now; for a club {clubId, name,
  // icon, level}; for a server {serverId, serverName}.
  Value describe(const Row& row) const;
  // {lb: those rows, pr: the own one if there is one, total}
  Value describePage(int64_t first, int64_t last, const std::string& ownId);

  // `bands` are ids of "RankReward", or records of that form. Each row in a band that has its least `Score` gets the
  // letter with the band's reward, and with `rank` and `score` in its `customData`; of a club each member.
  void pay(const Value& bands, const Mail::Letter& letter);

  // Key: the type. Runs before the board is read, to write what the townsfolk have reached by now:
  //
  //   if (board.needsFilling(3600)) for (const auto& townsman : Townsfolk::getAll()) board.set(townsman.rid, ...);
  static inline const ServerHook<void(Board& board)> kFill{"Board::kFill"};
  // True once in so many seconds, and at the end of a phase. Without seconds only once, until it is cleared.
  bool needsFilling(int64_t seconds = 0);
  // Whether that has happened; asking fills nothing.
  bool hasBeenFilled() const;

 private:
  void fill();
  BoardTable::Key makeKey(const Score& score, int64_t arrival) const;
  Row makeRow(size_t index) const;
  Value describeOwner(const std::string& id) const;

  GameServer& _server;
  std::string _type, _subId, _name;
  Value _rules;
  BoardTable& _table;
  BoardTable::Rows& _rows;
  bool _isFilled = false;
};
