/*
 * Copies the server's state of a goal, and of the players who reached it, into the records; keys
 * that are absent leave most members as they were.
 */
#include "qel/gameplay/social/rank/model/SchoolRankRewardRecord.h"

void SchoolRankTopFive::sync(const Value& data) {
  for (const auto& [key, member] : {std::pair{"finishTime", &_time},
                                    {"name", &_nickName},
                                    {"headImg", &_headId},
                                    {"headFrame", &_headFrame},
                                    {"playerId", &_playerId}})
    if (data[key]) *member = data[key].asText();
}

void SchoolRankRewardRecord::sync(const Value& data) {
  if (data["id"]) _id = data["rewardId"].asText();
  const Value& players = data["players"];
  _players.resize(std::max(_players.size(), players.size()));
  for (size_t i = 0; i < players.size(); ++i) {
    // Starts from a blank player, since `SchoolRankTopFive::sync` skips absent keys and would
    // leave the former player's texts standing.
    _players[i] = SchoolRankTopFive();
    _players[i].sync(players[i]);
  }
  if (data["status"]) _status = static_cast<kRankRewardReceiveStatus>(data["status"].asInt32());
}
