#pragma once

#include <string>

#include "qel/gameplay/clubs/club/model/ClubAuditCondiRecord.h"
#include "qel/rules/club/ClubStates.h"

// What everybody may see of a club.
struct ClubCard {
  ClubCard() = default;
  explicit ClubCard(const Value& row)
      : clubId(row["clubId"].asText()),
        name(row["clubName"].asText()),
        icon(row["headImg"].asText()),
        slogan(row["announce"].asText()),
        presidentName(row["presidentName"].asText()),
        serverName(row["serverName"].asText()),
        level(row["clubLevel"].asInt32()),
        playerCount(row["playerCount"].asInt32()),
        playerMax(row["playerMax"].asInt32()),
        rank(row["rank"].asInt()),
        combat(row["value"].asInt()),
        hasApplied(row["isApply"] == ApplyClubState::kHas) {
    rule.synchronize(row["threshold"]);
  }

  std::string clubId, name, icon, slogan, presidentName, serverName;
  int level = 0, playerCount = 0, playerMax = 0;
  int64_t rank = 0, combat = 0;
  bool hasApplied = false;
  ClubAuditCondiRecord rule;
};
