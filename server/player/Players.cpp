/*
 * `follow` turns changes of a record into hooks and deeds, key by key, then runs the hook without
 * a key and looks for newly unlocked features. Which features a player has opened is kept in a
 * record of its own, "opened". `describe` and `findByName` ask the store first and then turn to
 * the townsfolk.
 */
#include "server/player/Players.h"

#include "server/core/GameServer.h"
#include "server/player/Conditions.h"
#include "server/player/Deeds.h"
#include "server/world/Townsfolk.h"

void Players::follow(Record& player, const std::vector<std::string>& changedKeys) {
  for (const std::string& key : changedKeys) {
    kChanged.run(key, player);
    Deeds::note(player, Deeds::kChanged, 1, key);
  }
  kChanged.run("", player);
  // Comes last, so that the unlock conditions see what the hooks above have set.
  openFeatures(player);
}

void Players::openFeatures(Record& player) {
  if (kOpened.getAll().empty() || Townsfolk::isOne(player.getId())) return;
  const Ref<Record> opened = player.getServer().getStore().findOrMake("opened", player.getId());
  for (const auto& listener : kOpened.getAll()) {
    if (opened->getData().has(listener.key) || !Conditions::isUnlocked(player, listener.key)) continue;
    // Marked before the hook runs: what the hook changes may lead here again, and the feature must
    // not open twice.
    opened->set({listener.key}, true);
    kOpened.run(listener.key, player);
  }
}

Value Players::describe(GameServer& server, const std::string& rid) {
  constexpr std::string_view kKeys[] = {"nickname", "headImg", "headFrame", "level",
                                        "vipLevel", "combat",  "playerClub"};
  Value player = server.getStore().glance("player", rid, kKeys);
  // When the quick look finds nothing for a townsman, the full record serves instead, as it is
  // read by the same keys.
  if (player.empty() && Townsfolk::isOne(rid)) player = server.findPlayer(rid)->getData();
  if (player.empty()) return {};
  return Value::map({{"rid", rid},
                     {"nickname", player["nickname"]},
                     {"headImg", player["headImg"]},
                     {"headFrame", player["headFrame"]},
                     {"level", player["level"]},
                     {"vip", player["vipLevel"]},
                     {"combat", player["combat"]},
                     {"clubId", player["playerClub"]["clubId"].asText()},
                     {"clubName", player["playerClub"]["name"].asText()}});
}

std::string Players::getClubId(const Record& player) { return player["playerClub"]["clubId"].asText(); }

std::string Players::findByName(GameServer& server, const std::string& nickname) {
  // A name record without a text `rid` counts as not found, and the search goes on.
  if (const Ref<Record> owner = server.getStore().find("name", nickname); owner && (*owner)["rid"].isText())
    return (*owner)["rid"].asText();
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll())
    if (townsman.nickname == nickname) return townsman.rid;
  return {};
}
