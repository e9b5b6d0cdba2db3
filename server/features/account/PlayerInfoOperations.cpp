#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/player/PlayerCard.h"
#include "server/player/Players.h"
#include "server/world/Townsfolk.h"

namespace {

// The heroes of a team as others see them, in the order of the game's record.
Value describeHeroes(const Value& all, const Value& team) {
  Value heroes = Value::map();
  const Value waves = team["waves"];
  for (const Value& wave : waves.items())
    for (const auto& [place, id] : wave.entries()) {
      const Value& hero = all[id.asText()];
      heroes.set(id.asText(), Value::list({id, hero["level"].asInt(1), hero["star"].asInt(1), hero["quality"].asInt(10),
                                           1, Value::map()}));
    }
  return heroes;
}

Value describe(const Record& player) {
  Value info = Players::describe(player.getServer(), player.getId());
  for (const char* key : {"groupId", "slogan"})
    if (player.getData().has(key)) info.set(key, player[key]);
  info.set("isComputer", Townsfolk::isOne(player.getId()));
  info.set("team", player["teamBook"]["1"]);
  info.set("heroes", describeHeroes(player["develop"]["heroes"], info["team"]));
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
