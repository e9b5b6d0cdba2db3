#include "server/player/Shares.h"

#include "server/core/GameServer.h"

namespace {

template <class Hook, class... Args>
void addMissingShares(const Hook& hook, Record& player, Args... args) {
  GameServer& server = player.getServer();
  const Ref<Record> state = server.getStore().findOrMake("shares", player.getId());
  Value added = (*state)["added"];
  std::vector<typename Hook::Function> missing;
  for (const auto& share : hook.getAll()) {
    if (added.has(share.key)) continue;
    added.set(share.key, 1);
    missing.push_back(share.function);
  }
  if (missing.empty()) return;
  // Saved before the shares run, since a share may look this player up again, which must not add the shares twice.
  state->set("added", added);
  for (const auto addShare : missing) {
    addShare(player, args...);
    server.followChanges(player);
  }
}

}  // namespace

void Shares::makeVeteran(Record& player) { addMissingShares(kVeteran, player); }

void Shares::completeTownsman(Record& townsman) { addMissingShares(kTownsfolk, townsman, townsman["level"].asInt32()); }
