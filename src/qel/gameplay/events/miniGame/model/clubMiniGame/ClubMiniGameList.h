/*
 * Creates one game object for each row at construction, and files it under both its id and its
 * game type. Both maps refer to the same object, so an update routed by id is also seen by those
 * who look the game up by type. Data for an id without a game is skipped.
 */
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "foundation/Value.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/miniGame/MiniGameConfig.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/BasicClubGame.h"

// The club's games, one for each row of "ClubGame".
class ClubMiniGameList {
 public:
  ClubMiniGameList() {
    // If two rows share a `GameType`, the later one takes its place in `_map`, while `_list` keeps
    // both.
    for (const auto& [id, row] : ConfigReader::getDataTable("ClubGame").entries())
      _map[row["GameType"].asText()] = _list[id] = MiniGameConfig::getClubGameModeByType(row["GameType"].text())(id);
  }

  // Both take {game id: its data}.
  void synchronize(const Value& games) {
    for (const auto& [id, data] : games.entries())
      if (BasicClubGame* game = getGameById(id)) game->synchronize(data);
  }
  void del(const Value& games) {
    for (const auto& [id, data] : games.entries())
      if (BasicClubGame* game = getGameById(id)) game->del(data);
  }

  BasicClubGame* getGameById(std::string_view id) const { return find(_list, id); }
  BasicClubGame* getGameByType(std::string_view type) const { return find(_map, type); }

 private:
  using Games = std::map<std::string, Ref<BasicClubGame>, std::less<>>;

  // The maps compare with `std::less<>`, so a `string_view` is looked up without making a string.
  static BasicClubGame* find(const Games& games, std::string_view key) {
    const auto found = games.find(key);
    return found == games.end() ? nullptr : found->second.get();
  }

  Games _list, _map;
};
