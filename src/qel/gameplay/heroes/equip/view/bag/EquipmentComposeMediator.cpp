/*
 * Lists the equipment that has a price and lets the player forge it. `showOffers` turns config
 * records into rows, and a tap on a row goes through `onClickForge`, which checks the conditions
 * and the price before sending the request. Success comes back as an event that plays the effect
 * and shows the reward. The rows themselves are rebuilt when the player's data is synchronized, so
 * owned pieces and coins are read afresh.
 */
#include "qel/gameplay/heroes/equip/view/bag/EquipmentComposeMediator.h"

#include <algorithm>

#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/rows/GoalListWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/equip/EquipEvents.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/equip/view/parts/EquipParts.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/utils/toast/ToastEvent.h"

void EquipmentComposeMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Equipment_UI_Forge"));
  ui::putInto(child("main.coin"), IconFactory::createSimplePic(CurrencyIdKind::kEquip, 36));
  _offers = bindWidget<GoalListWidget>("main.offers");
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &EquipmentComposeMediator::showOffers);
  mapEventListener(EVT_EQUIP_COMPOSE_SUCC, &EquipmentComposeMediator::onForged);
  showOffers();
}

void EquipmentComposeMediator::showOffers() {
  std::vector<GoalRow> offers;
  // Equipment without `LearnCost` can't be bought here and gets no row.
  for (const auto& [id, equipment] : ConfigReader::getDataTable("EquipBase").entries())
    if (equipment["LearnCost"]) offers.push_back(makeOffer(id, equipment));
  // Moves what can be forged to the front and keeps the table's order within both groups: with B
  // and D forgeable, A B C D becomes B D A C.
  std::ranges::stable_partition(offers, &GoalRow::isMain);
  _offers->refresh(std::move(offers));
  setText("main.txt_coins", std::to_string(_bagSystem->getItemCount(CurrencyIdKind::kEquip)));
}

GoalRow EquipmentComposeMediator::makeOffer(const std::string& equipId, const Value& equipment) {
  const bool canForge = _equipSystem->checkEquipCanGet(equipId);
  return {.title = EquipItem::getName(equipId),
          .costs = Value::list({equipment["LearnCost"]}),
          .rewards = makeCost(equipId, 1),
          .button = Strings::get("Equipment_UI_Forge"),
          .isMain = canForge,
          .onClick = whileAlive([this, equipment] { onClickForge(equipment); }),
          .note = describeProblem(equipment),
          .isGray = !canForge};
}

std::string EquipmentComposeMediator::describeProblem(const Value& equipment) const {
  using enum EquipSystem::ForgeProblem;
  // Owning a piece and lacking the hero are the two results that get a text. Others give "", so a
  // row may be gray without a note.
  const auto problem = _equipSystem->checkForge(equipment["Id"].text());
  if (problem == kOwned) return Strings::get("Equipment_Forge_Owned");
  if (problem != kHeroMissing) return {};
  return Strings::get("Equipment_Forge_NeedsHero",
                      {{"hero", HeroArt::getHeroName(equipment["HeroCondition"].text()).name}});
}

void EquipmentComposeMediator::onClickForge(const Value& equipment) {
  // The problem is worked out again at the tap, not taken from the row. It goes before the price,
  // so a player who already owns the piece is told that and not that coins are lacking.
  if (const std::string problem = describeProblem(equipment); !problem.empty())
    dispatch(ShowTipEvent(problem));
  else if (_bagSystem->checkCostsEnough(Value::list({equipment["LearnCost"]}), Shortage::kTip))
    _equipSystem->requestComposeNewEquip(equipment["Id"].text());
}

void EquipmentComposeMediator::onForged(const Event& event) {
  EquipParts::playSparks(child("main.sparks"));
  // The event carries just the id, so the reward is built here as one piece of it.
  _developSystem->showRewards(makeCost(event.getData()["equipId"].text(), 1));
}
