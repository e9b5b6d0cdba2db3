#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/player/PlayerCard.h"
#include "server/player/Players.h"
#include "server/world/Townsfolk.h"

namespace {

Value describe(const Record& player) {
  Value info = Players::describe(player.getServer(), player.getId());
  for (const char* key : {"groupId", "slogan"})
    if (player.getData().has(key)) info.set(key, player[key]);
  info.set("isComputer", Townsfolk::isOne(player.getId()));
  info.set("team", player["teamBook"]["1"]);
  info.set("heroes", PlayerCard::describeHeroes(player, info["team"]));
  info.set("rankInfo", Value::map());
  return info;
}

Value getPlayerInfo(Call& call) {
  const Ref<Record> shown = call.server.findPlayer(call.text("rid"));
  call.require(!shown.empty(), GS_NO_SUCH_PLAYER);
  Value card = describe(*shown);
  PlayerCard::kFields.runAll(call, *shown, card);
  return card;
}

}  // namespace

extern const Operations kPlayerInfoOperations = Operations().on(10618, getPlayerInfo);
