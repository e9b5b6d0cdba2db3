/*
 * Fills a popup for one food from the favour's config and its state in the hero's record. A food
 * that is already made gets only a note. Otherwise the popup offers a button and the materials,
 * which are shown anew whenever the player's data is synchronized. The button sends the request if
 * the costs are covered, and the event of its success closes the popup.
 */
#include "qel/gameplay/heroes/collection/view/hero/FoodMakePopMediator.h"

#include "engine/nodes/Image.h"
#include "foundation/Format.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/collection/CollectionEvents.h"
#include "qel/gameplay/heroes/collection/controller/CollectionSystem.h"
#include "qel/gameplay/heroes/collection/view/hero/FavorParts.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"

void FoodMakePopMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _heroId = data["heroId"].asText();
  _favorId = data["phaseId"].asText();
  const CollectFavor favor = getFavor();
  const Value name = Value::map({{"name", HeroArt::getHeroName(_heroId).name}});
  bindFrame(Strings::get(favor.getConfig()["Name"].text()));
  child<Image>("main.dish")->setPicture(StringFormat("{}{}", FavorParts::kFoodFolder, favor.getPhaseImg()));
  setText("main.txt_for", Strings::get("Collection_OwnAttrs", name));
  std::string gains;
  for (const auto& [attrName, attrNum] : CollectionSystem::getFoodAttrDesc(favor.getConfig()["Attr"].text()))
    gains += StringFormat("{}{} +{}", gains.empty() ? "" : "\n", attrName, attrNum);
  setText("main.txt_gains", gains);
  // Returns before the button and the listeners are set up, as a made food has nothing left to pay
  // or wait for.
  if (favor.getStatus() == CollectLockType::kUnlock) {
    child("main.made")->setVisible(true);
    return setText("main.made.txt", Strings::get("Collection_Made", name));
  }
  bindWidget<TwoLevelMainButton>(
      "main.btn_make", {.text = Strings::get("Collection_Make"), .onClick = bind(&FoodMakePopMediator::onClickMake)});
  showMaterials();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &FoodMakePopMediator::showMaterials);
  mapEventListener(EVT_COLLECT_UNLOCKFAVOR_SUCC, &FoodMakePopMediator::onMade);
}

// Looks the favour up anew on each call, so callers see its present status. Throws
// `std::bad_optional_access` if the hero has no record or the record lacks the favour.
CollectFavor FoodMakePopMediator::getFavor() const {
  const CollectHero* record = _collectionSystem->getHeroRecord(_heroId);
  return (record ? record->getFavourById(_favorId) : std::nullopt).value();
}

void FoodMakePopMediator::showMaterials() {
  // A synchronization can arrive when the food is made but the popup is still open; the costs are
  // then left as they are.
  if (getFavor().getStatus() != CollectLockType::kUnlock)
    HeroParts::showMaterials(*this, child("main.materials"), getFavor().getCost());
}

void FoodMakePopMediator::onClickMake() {
  if (_bagSystem->checkCostsEnough(getFavor().getCost(), Shortage::kSource))
    _collectionSystem->requestUnlockFavor(_heroId, _favorId);
}
