#include "qel/gameplay/heroes/growth/refine/RefineTab.h"

#include <algorithm>

#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/growth/GrowthEvents.h"
#include "qel/gameplay/heroes/growth/refine/RefineSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenMediator.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

constexpr std::pair<const char*, HeroRefineCategory> kRefineCards[] = {{"normal", HeroRefineCategory::kDefault},
                                                                       {"advanced", HeroRefineCategory::kAdvance}};

}  // namespace

void RefineTab::onSetup() {
  _customData->markGameGlanceByTag(GameGlanceType::kHeroRefine);
  for (const auto& [card, category] : kRefineCards)
    bindWidget<ThreeLevelMainButton>(
        child(card)->child("button"),
        {.text = Strings::get("Refine_Do"), .onClick = [this, category] { onClickRefine(category); }});
  bindWidget<ThreeLevelMainButton>("roll.btn_save", {.text = Strings::get("Refine_Save"), .onClick = [this] {
                                                       _refineSystem->requestSaveHeroRefine(_heroId);
                                                     }});
  bindWidget<ThreeLevelViceButton>("roll.btn_giveup", {.text = Strings::get("Refine_GiveUp"), .onClick = [this] {
                                                         _refineSystem->requestGiveUpHeroRefine(_heroId);
                                                       }});
  auto* ten = child<CheckBox>("box_ten");
  ten->setSelected(_refineSystem->getLocalRefineTimes() == HeroRefineTimes::kTen);
  ten->setChangeHandler(whileAlive([this](bool isTen) {
    _refineSystem->setLocalRefineTimes(isTen ? HeroRefineTimes::kTen : HeroRefineTimes::kOne);
    refreshView();
    _parent->refreshAllRedPoint();
  }));
  mapEventListener(EVT_HERO_REFINE_SUCC, &RefineTab::onRolled);
  mapEventListener(EVT_HERO_REFINE_SAVE_SUCC, &RefineTab::onRollEnded);
}

void RefineTab::onHeroChanged() {
  if (_refineSystem->canShowRefineQualityUpByHeroId(_heroId)) dispatch(ShowTipEvent(Strings::get("Refine_LimitsRose")));
}

void RefineTab::refreshView() {
  if (!getHero()) return;
  int number = 0;
  for (const std::string& attrType : RefineSystem::getRefineAttrListByHeroId(_heroId))
    showAttribute(child(StringFormat("attr_{}", ++number)), attrType);
  const bool isRollWaiting = !getHero()->getTempRefineAttr().empty();
  child("roll")->setVisible(isRollWaiting);
  child("txt_limits")->setVisible(!isRollWaiting);
  setText("txt_limits", describeLimits());
  for (const auto& [card, category] : kRefineCards) {
    const Raise roll = planRoll(category);
    fillCostLine(*this, child(card)->child("cost"), roll.costs, {.fontSize = 20});
    child(card)->child("button")->setGray(!canRaise(roll));
  }
  const std::string itemId = RefineSystem::getRefineItemId();
  ui::putInto(child("held_icon"), IconFactory::createSimplePic(itemId, 36));
  setText("txt_held", std::to_string(_bagSystem->getItemCount(itemId)));
}

void RefineTab::showAttribute(Node* row, const std::string& attrType) {
  const int64_t limit = _refineSystem->getRefineLimitByHeroId(_heroId, attrType).asInt();
  row->setText("txt_name", HeroAttrTypeConfig::getAttName(attrType));
  HeroParts::showProgress(row->child("bar"), std::min(getHero()->getRefineAttr()[attrType].asInt(), limit), limit);
  if (limit == 0) row->child<Bar>("bar.loadingbar")->setPercent(0);
  const Value& change = getHero()->getTempRefineAttr()[attrType];
  row->setText("txt_change", change ? StringFormat("{:+}", change.asInt()) : "");
  row->child<Text>("txt_change")
      ->setTextColor(Color::hex(change.asInt() < 0 ? 0xff7a6e
                                : change.isOn()    ? 0x8cf06a
                                                   : 0xc8d6f2));
}

std::string RefineTab::describeLimits() const {
  const auto named = [this](const char* key, int quality) {
    return Strings::get(key, {{"quality", _heroLookups->getQualityName(quality)}});
  };
  if (!_refineSystem->isRefineUnlockByHeroId(_heroId))
    return named("Refine_Locked", RefineSystem::getMinRefineQuality());
  if (getHero()->getQuality() < RefineSystem::getMaxRefineQuality())
    return named("Refine_NextStep", _refineSystem->getRefineQualityByHeroId(_heroId, true).value());
  return Strings::get(_refineSystem->isRefineAttrFullByHeroId(_heroId) ? "Refine_Full" : "Refine_TopStep");
}

Raise RefineTab::planRoll(HeroRefineCategory category) const {
  Raise roll{.costs = _refineSystem->getRefineCost(category, _refineSystem->getLocalRefineTimes())};
  if (!_refineSystem->isRefineUnlockByHeroId(_heroId)) roll.problem = RaiseProblem::kConditionOpen;
  if (_refineSystem->isRefineAttrFullByHeroId(_heroId)) roll.problem = RaiseProblem::kAtTop;
  return roll;
}

// Asks the player first if the last roll is neither saved nor given up, since a new roll replaces it.
void RefineTab::onClickRefine(HeroRefineCategory category) {
  if (!checkRaise(planRoll(category))) return;
  const auto refine = [this, category] {
    _refineSystem->requestDoHeroRefine(_heroId, category, _refineSystem->getLocalRefineTimes());
  };
  if (getHero()->getTempRefineAttr().empty()) return refine();
  ui::ask(*this, {.title = "Refine_Do", .content = Strings::get("Refine_AskReplace")}, refine);
}

void RefineTab::onRolled() {
  qelAudio::play("Se_Effect_Dice");
  for (int number = 1; Node* row = getView()->child(StringFormat("attr_{}", number)); ++number)
    HeroArt::runNumberChangeAnim(row->child("txt_change"));
}

void RefineTab::onRollEnded(const Event& event) {
  refreshView();
  if (event.getData()["isSave"].isOn()) _parent->showRise();
}
