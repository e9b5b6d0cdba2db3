#include "server/features/social/friend/Friends.h"

#include "server/player/Players.h"
#include "server/world/Townsfolk.h"

std::vector<std::string> Friends::getAll(const Record& player) {
  const Value friends = player["friends"];
  std::vector<std::string> rids;
  for (const auto& [rid, bond] : friends.entries()) rids.push_back(rid);
  return rids;
}

Value Friends::describe(GameServer& server, const std::string& rid) {
  Value row = Players::describe(server, rid);
  if (!row) return row;
  row.set("topHeroesCombat", row["combat"]);
  if (!Townsfolk::isOne(rid))
    return row.set("online", server.isOnline(rid) ? 1 : 0)
        .set("lastOfflineTime", (*server.getStore().findOrMake("lastSeen", rid))["time"].asInt());
  // Townsfolk come online and leave by the hour.
  const int64_t hour = server.now() / 3600;
  Random random = Townsfolk::getRandom(rid, "online", hour);
  return row.set("online", random.random(3) == 1 ? 1 : 0)
      .set("lastOfflineTime", hour * 3600 - random.random(600, 100'000));
}

Ref<Record> Friends::requireOther(Call& call, std::string_view field) {
  const Ref<Record> other = call.server.findPlayer(call.text(field));
  call.require(!other.empty(), GS_NO_SUCH_PLAYER);
  call.require(other->getId() != call.player.getId(), kNotOneself);
  return other;
}

Ref<Record> Friends::requireReachable(Call& call, std::string_view field) {
  const Ref<Record> other = requireOther(call, field);
  call.require(!hasBlocked(call.player, other->getId()), kBlockedByMe);
  call.require(!hasBlocked(*other, call.player.getId()), kBlockedByHim);
  return other;
}
