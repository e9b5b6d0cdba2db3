/*
 * Compares the flower props in each item update with a set of known ids and queues a popup for
 * every newly owned one. The login empties and refills that set without popups, so later diffs
 * report only what came after it.
 */
#include "qel/gameplay/heroes/collection/room/FlowerPropSystem.h"

#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/shared/popups/HomePopupQueue.h"
#include "qel/rules/collection/CollectRules.h"

std::vector<std::string> FlowerPropSystem::takeNewProps(const Value& items) {
  std::vector<std::string> itemIds;
  // The insert comes last, so an id turns known only once the player holds at least one.
  for (const auto& [id, item] : CollectRules::getRoomItems(BagTabType::kFlowerProp).entries())
    if (items.has(id) && _bagSystem->getItemCount(id) > 0 && _knownProps.insert(id).second) itemIds.push_back(id);
  return itemIds;
}

void FlowerPropSystem::syncLogin(std::string_view, const Value& items) {
  _knownProps.clear();
  takeNewProps(items);
}

void FlowerPropSystem::syncDiff(std::string_view, const Value& items) {
  for (const std::string& itemId : takeNewProps(items))
    _homePopups->add(HomePopup::kCollection, whileAlive([this, itemId] {
                       dispatch(PopupEvent("GetFlowerPropView", Value::map({{"code", itemId}}), {}, 220));
                     }));
}
