#include "qel/gameplay/heroes/growth/soul/HeroSoulMediator.h"

#include "engine/widgets/ScrollViews.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/HeroEvents.h"
#include "qel/gameplay/heroes/hero/controller/HeroCombatRise.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/controller/HeroUpgrades.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/utils/qelAudio.h"

using SoulPayment = SoulRules::Payment;

void HeroSoulMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _heroId = data["heroId"].asText();
  bindFrame(Strings::get("Soul_Title"));
  const Hero* hero = _heroLookups->getHeroById(_heroId);
  if (!hero) return close();
  for (const SoulRules::Soul& soul : SoulRules::listSouls(hero->getPrototype())) {
    Ref<Node> card = ui::copyOf(child("clone_card"));
    child<ListView>("main.souls")->pushItem(card);
    bindCard(card.get(), soul.id);
    _cards.emplace_back(card.get(), soul);
  }
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &HeroSoulMediator::refresh);
  for (EventType rise : {EVT_SOULUNLOCK_SUCC, EVT_SOULUPBYITEM_SUCC, EVT_SOULUPBYDIMOND_SUCC})
    mapEventListener(rise, &HeroSoulMediator::onRaised);
  refresh();
}

void HeroSoulMediator::bindCard(Node* card, const std::string& soulId) {
  const std::string raiseText = Strings::get("Soul_Raise");
  bindWidget<TwoLevelMainButton>(card->child("btn_unlock"),
                                 {.text = Strings::get("Soul_Unlock"),
                                  .onClick = [this, soulId] { _upgrades->requestSoulUnlock(_heroId, soulId); }});
  bindWidget<ThreeLevelMainButton>(card->child("raise.btn_crystals"), {.text = raiseText, .onClick = [this, soulId] {
                                                                         raise(soulId, SoulPayment::kCrystals);
                                                                       }});
  bindWidget<ThreeLevelViceButton>(card->child("raise.btn_diamonds"), {.text = raiseText, .onClick = [this, soulId] {
                                                                         raise(soulId, SoulPayment::kDiamonds);
                                                                       }});
}

void HeroSoulMediator::refresh() {
  for (const auto& [card, soul] : _cards) showCard(card, soul);
}

void HeroSoulMediator::showCard(Node* card, const SoulRules::Soul& soul) {
  const int level = getLevel(soul.id), top = SoulRules::getMaxLevel();
  const Value& skill =
      ConfigReader::getRecordById("Skill", ConfigReader::getRecordById("HeroSoulLib", soul.id)["SoulSkill"]);
  ui::putInto(card->child("icon"),
              IconFactory::createHeroSoulIcon(Value::map({{"id", soul.id}, {"lock", level == 0}})));
  card->setText("txt_name", Strings::get(skill["Name"].text()));
  card->setText("txt_level", Strings::get("Soul_Level", {{"level", level}, {"top", top}}));
  ui::writeInto(card->child("desc"), Strings::get(skill["Desc"].text()), 18, Color::hex(0xe4ebf8));
  const bool canUnlock = SoulRules::planUnlock(_heroLookups->getStrength(), _heroId, soul.id).isAllowed();
  card->child("btn_unlock")->setVisible(canUnlock);
  card->child("raise")->setVisible(level > 0 && level < top);
  card->child("txt_note")->setVisible(level == top || (level == 0 && !canUnlock));
  card->setText("txt_note", Strings::get(level == top ? "Soul_AtTop" : "Soul_OpensAtStar", {{"star", soul.star}}));
  fillCostLine(*this, card->child("raise.crystals"), planNextLevel(soul.id, SoulPayment::kCrystals).costs,
               {.showsHeld = true});
  fillCostLine(*this, card->child("raise.diamonds"), planNextLevel(soul.id, SoulPayment::kDiamonds).costs);
}

int HeroSoulMediator::getLevel(std::string_view soulId) const {
  const Hero* hero = _heroLookups->getHeroById(_heroId);
  return hero ? hero->getData()["souls"][soulId]["level"].asInt32() : 0;
}

Raise HeroSoulMediator::planNextLevel(std::string_view soulId, SoulPayment payment) const {
  return SoulRules::planRaise(_heroLookups->getStrength(), _heroId, soulId, getLevel(soulId) + 1, payment);
}

void HeroSoulMediator::raise(const std::string& soulId, SoulPayment payment) {
  const Raise step = planNextLevel(soulId, payment);
  if (!step.isAllowed() || !_bagSystem->checkCostsEnough(step.costs, Shortage::kSource)) return;
  if (payment == SoulPayment::kDiamonds)
    return _upgrades->requestSoulUpByDiamond(_heroId, soulId, getLevel(soulId) + 1);
  const std::string crystalId(SoulRules::getCrystalId());
  _upgrades->requestSoulUpByItem(_heroId, soulId, Value::map({{crystalId, step.getCost(crystalId)}}));
}

void HeroSoulMediator::onRaised() {
  qelAudio::play("Se_Effect_Tech_Up");
  _combatRise->checkCombatChange(_heroId, child("main"));
}
