#include "database/DataReader.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"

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
  Value info = Value::map();
  for (const char* key :
       {"rid", "nickname", "level", "combat", "headImg", "headFrame", "groupId", "slogan", "clubName"})
    if (player.getData().has(key)) info.set(key, player[key]);
  info.set("vip", player["vipLevel"]);
  info.set("team", player["teamBook"]["1"]);
  info.set("heroes", describeHeroes(player["develop"]["heroes"], info["team"]));
  info.set("rankInfo", Value::map());
  return info;
}

Value getPlayerInfo(Call& call) {
  const std::string rid = call.text("rid");
  if (Ref<Record> player = call.server.findPlayer(rid)) return describe(*player);
  // Players who only exist to be met.
  const Value& invented = DataReader::getDataByNameIdAndKey("DataFile", "server/players", "Content")[rid];
  call.require(!invented.isNothing(), GS_NO_SUCH_PLAYER);
  Value info = invented;
  info.set("rid", rid);
  if (const Value gameInfo = info["gameInfo"][call["showType"].text()])
    info.set("gameInfo", gameInfo);
  else
    info.erase("gameInfo");
  return info;
}

}  // namespace

extern const Operations kPlayerInfoOperations = Operations().on(10618, getPlayerInfo);
