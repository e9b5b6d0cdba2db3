#include "qel/gameplay/player/playerInfo/PlayerInfoConfig.h"

#include "qel/base/config/ConfigReader.h"

Value PlayerInfoConfig::getTextDataByShowType(std::string_view showType) {
  const Value& file = ConfigReader::getDataByNameIdAndKey("DataFile", "playerInfoPreview", "Content");
  if (!file["showTypes"].has(showType)) return {};
  Value player = file["player"];
  if (const Value& gameInfo = file["showTypes"][showType]; !gameInfo.empty()) player.set("gameInfo", gameInfo);
  return player;
}
