/*
 * Fits the adventure into the general stage model and works out the state of its box. Server data
 * comes in through `sync`, which regroups the points for the base class and keeps the rewards
 * itself. The box methods then calculate from those rewards and the server's clock at each call,
 * so a caller sees fresh numbers without a new sync.
 */
#include "qel/gameplay/campaign/stage/adventure/AdventureStage.h"

#include "engine/widgets/Layouts.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureStageMap.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/rules/stage/StageRules.h"

void AdventureStage::sync(const Value& data) {
  Value maps = Value::map();
  // The server sends points by id alone, but the base class expects them below their maps. A point
  // that the rules don't know is skipped.
  for (const auto& [pointId, point] : data["points"].entries())
    if (const StageRules::PointPlace* place = StageRules::findPoint(pointId))
      maps.edit(place->map->id).edit("points").set(pointId, point);
  // `[]` creates the entry when an item is first sent, and one entry is enough to make
  // `isBoxFilling` true.
  for (const auto& [itemId, reward] : data["timeRewards"].entries()) _rewards[itemId].sync(reward);
  BaseStage::sync(Value::map({{"stageMaps", maps}}));
}

AdventureStagePoint& AdventureStage::getCurrentPoint() const {
  BaseStagePoint* next = getNextPoint();
  return static_cast<AdventureStagePoint&>(next ? *next : *getCurPassPoint());
}

Value AdventureStage::getOutput() const {
  Value output = Value::map();
  for (const Ref<BaseStageMap>& map : getMaps())
    for (const Ref<BaseStagePoint>& point : map->getPoints())
      AdventureRules::addOutput(output, point->getConfig(), point->getStarCount());
  return output;
}

int64_t AdventureStage::getFilledSeconds() const {
  // Without this check, `begin()` of an empty map would be dereferenced below. The end time of the
  // first item id stands for the whole box.
  if (!isBoxFilling()) return 0;
  return AdventureRules::getFilledSeconds(_rewards.begin()->second.getEndUpdateTime(),
                                          GameServerAgent::remoteTimestamp());
}

int64_t AdventureStage::getAmountInBox(const std::string& itemId) const {
  const auto found = _rewards.find(itemId);
  return found == _rewards.end() ? 0 : found->second.getAmountAt(GameServerAgent::remoteTimestamp());
}

Ref<Node> AdventureStage::createMapView() const { return Layouts::load(getMapCsbName()); }

std::string AdventureStage::getStageName() const { return Strings::get("Stage_Tab_Adventure"); }

std::string_view AdventureStage::getTeamType() const { return TeamType::kAdventure; }

Ref<BaseStageMap> AdventureStage::createMap(const std::string& mapId) const { return make<AdventureStageMap>(mapId); }
