/*
 * Shows one special stage at a time. Choosing a tab sets `_stage`, which the other methods read,
 * then draws what is already known and asks the server for the best reports, whose answer draws it
 * again. The same redraw runs when the player's data is synchronized, so the tap handlers only
 * send requests or open views. Setup binds the boxes and the tabs before it selects a tab, because
 * drawing a stage uses both.
 */
#include "qel/gameplay/challenges/spStage/view/SpStageMediator.h"

#include <cmath>

#include "engine/nodes/Image.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/BoxTrackWidget.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/eventPoint/view/EventPointLayer.h"
#include "qel/gameplay/challenges/spStage/controller/SpStageSystem.h"
#include "qel/gameplay/challenges/spStage/model/SpStagePoint.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"
#include "qel/gameplay/shared/entries/ChallengeHub.h"
#include "qel/rules/challenge/SpStageRules.h"

void SpStageMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &SpStageMediator::refresh);
}

void SpStageMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Unlock_Name_StageSp_System"),
                                             .currencyInfo = {"IR_Gold", "IR_Diamond"},
                                             .onBack = [this, data] { ChallengeHub::leave(*this, data); }});
  bindWidget<EventPointLayer>("main.eggs", {.ids = EventPointLayer::getEggsOf("SpStageViewEggs")});
  _boxes = bindWidget<BoxTrackWidget>(
      "main.boxes", {.onClaim = [this](size_t step) { _spStageSystem->requestBox(_stage->getId(), step); },
                     .previewText = Strings::get("StageSp_BoxHint"),
                     .picture = "asset/ui/entries/duel.svg"});
  bindButtons();
  bindTabs();
  // The tabs' tags are the stages' `Index`. A missing or unknown `stageId` selects the first
  // stage's tab, since `getStage` falls back to that stage.
  _tabs->selectTabByTag(_spStageSystem->getStage(data["stageId"].text()).getIndex());
}

void SpStageMediator::resumeWithData(const Value& data) {
  QelAreaViewMediator::resumeWithData(data);
  // The flag is cleared as it is read, so the popup comes back once and not at each later return
  // to this screen.
  if (std::exchange(_isBonusWaiting, false)) onClickBonus();
}

void SpStageMediator::bindButtons() {
  ui::onTap(*this, child("main.btn_bonus"), bind(&SpStageMediator::onClickBonus));
  // `Index` counts from 1 and `showRanks` takes a position from 0, so the stage with `Index` 3
  // passes 2.
  ui::onTap(*this, child("main.btn_ranks"), [this] { _spStageSystem->showRanks(_stage->getIndex() - 1); });
  ui::onTap(*this, child("main.btn_team"), bind(&SpStageMediator::onClickTeam));
  ui::onTap(*this, child("main.head.btn_rules"),
            [this] { showRules(*this, Strings::get("Unlock_Name_StageSp_System"), "StageSp_Rules"); });
}

void SpStageMediator::bindTabs() {
  TabBarData bar{.onClickTab = onTab([this](int tab) { showTab(tab); })};
  // The red point callbacks keep references to the elements of the system's vector, so the stages
  // must stay where they are for as long as the tabs can call them.
  for (const SpStagePoint& stage : _spStageSystem->getStages())
    bar.btnDatas.push_back({.tabText = Strings::get(stage.getConfig()["Name"].text()),
                            .redPointFunc = [this, &stage] { return _spStageSystem->hasBoxToTake(stage); }});
  _tabs = bindWidget<TabBtnWidget>("tabs", {});
  _tabs->initTabBtn(std::move(bar));
}

void SpStageMediator::showTab(int tab) {
  // The stages are in the order of their `Index`, so tab 1 is at position 0. This needs indexes
  // that run from 1 without gaps. The detour through the id gives a stage that can be changed,
  // which the const list doesn't.
  _stage = &_spStageSystem->getStage(_spStageSystem->getStages().at(tab - 1).getId());
  const Value& config = _stage->getConfig();
  child<Image>("bg")->setPicture("asset/scene/bg_spStage_" + _stage->getId() + ".png");
  child<Image>("main.place")->setPicture("asset/ui/spStage/" + _stage->getId() + ".svg");
  setText("main.head.txt_name", Strings::get(config["Name"].text()));
  setText("main.head.txt_desc", Strings::get(config["Desc"].text()));
  refresh();
  // The mark of the new point is cleared only after the redraw, so its card still shows the mark
  // until the next refresh.
  _spStageSystem->requestBestReports(_stage->getId(), whileAlive([this] {
                                       refresh();
                                       _stage->setUnlockNewPointId("");
                                     }));
}

void SpStageMediator::refresh() {
  // The listener is mapped in `onRegister`, so a synchronization may come before a tab has set
  // `_stage`.
  if (!_stage) return;
  Node* row = child("main.points");
  row->removeAllChildren();
  for (const Value& id : _stage->getConfig()["Points"].items()) {
    const Ref<Node> card = ui::copyOf(child("clone_point"), id.text());
    // The number of cards already in the row is this card's position, so it is read before
    // `addChild`. If a card is 200 wide, the third one finds 2, stands at (200 + 8) * 2 = 416 and
    // gets "bg_raid_card_3.png".
    const size_t index = row->getChildren().size();
    card->setPosition((card->getWidth() + 8) * static_cast<float>(index), 0);
    card->child<Image>("ground")->setPicture(StringFormat("bg_raid_card_{}.png", index + 1));
    row->addChild(card);
    fillPoint(card.get(), ConfigReader::requireRecordById("StageSpPoint", id.text()));
  }
  setText("main.head.txt_times", Strings::get("Challenge_TimesLeft", {{"left", _stage->getChallengeTime()}}));
  // Rounds instead of cutting off, because a product such as 0.29 * 100 can come out just below 29
  // in floating point.
  const auto percent = std::lround(SpStageRules::getBonus(_stage->getBuffs().size()) * 100);
  child<Button>("main.btn_bonus")->setTitleText(Strings::get("StageSp_Bonus", {{"percent", percent}}));
  showBoxes();
  _tabs->refreshAllRedPoint();
}

void SpStageMediator::fillPoint(Node* card, const Value& point) {
  const bool isOpen = _spStageSystem->isPointOpen(*_stage, point["Id"].text());
  const Value& info = _stage->getPointInfoById(point["Id"].text());
  card->setText("txt_name", Strings::get(point["Name"].text()));
  card->setText("txt_combat", Strings::get("StageSp_Combat", {{"combat", point["Combat"]}}));
  card->setText("txt_state", describeState(point, isOpen));
  card->child("ground")->setGray(!isOpen);
  card->child("lock")->setVisible(!isOpen);
  card->child("passed")->setVisible(info["passed"].isOn());
  card->child("new")->setVisible(point["Id"].text() == _stage->getUnlockNewPointId());
  fillRewardRow(*this, card->child("rewards"), point["Reward"]);
  card->child("btn_fight")->setVisible(isOpen);
  // Gray is only the look of a button without tries left. `onClickFight` checks the tries again
  // and answers with a toast.
  card->child("btn_fight")->setGray(_stage->getChallengeTime() <= 0);
  ui::onTap(
      *this, card->child("btn_fight"), [this, point] { onClickFight(point); }, "Se_Click_Battle");
}

// The first case that applies wins, so a point that is closed and also above the player's level
// shows the level. The order also matters below: a missing record must be caught before its fields
// are read as a failed try.
std::string SpStageMediator::describeState(const Value& point, bool isOpen) const {
  if (_developSystem->getPlayer()->getLevel() < point["Level"].asInt())
    return Strings::get("StageSp_Level", {{"level", point["Level"]}});
  if (!isOpen) return Strings::get("StageSp_PassBefore");
  const Value& info = _stage->getPointInfoById(point["Id"].text());
  if (!info) return Strings::get("StageSp_Untried");
  // The cast cuts the fraction off, so a point that isn't passed yet doesn't read as complete: a
  // share of 0.999 shows 99.
  if (!info["passed"].isOn())
    return Strings::get("StageSp_BestShare", {{"percent", static_cast<int>(info["bestShare"].asNumber() * 100)}});
  if (!info["bestPlayerNickname"]) return Strings::get("StageSp_Passed");
  return Strings::get("StageSp_Weakest", {{"name", info["bestPlayerNickname"]}, {"combat", info["bestPlayerCombat"]}});
}

void SpStageMediator::showBoxes() {
  std::vector<BoxStep> steps;
  // The size before the push is the box's position from 0, while the received rewards are keyed
  // from 1. The third box finds 2 steps and looks up key 3.
  for (const Value& box : _stage->getConfig()["Boxes"].items())
    steps.push_back(
        {box["count"].asInt(), box["reward"], _stage->getReceivedRewards().contains(std::ssize(steps) + 1)});
  _boxes->refresh(_stage->getTotalProgressCount(), std::move(steps));
}

void SpStageMediator::onClickFight(const Value& point) {
  if (_stage->getChallengeTime() <= 0) return ui::toast(*this, "SPECIAL_STAGE_TEXT_8");
  _spStageSystem->requestEnterBattle(_stage->getId(), point["Id"].asText());
}

void SpStageMediator::onClickTeam() {
  dispatch(ViewEvent(EVT_PUSH_VIEW, "TeamEmbattleMainView", {},
                     Value::map({{"isOnlyShow", true},
                                 {"teamType", _stage->getConfig()["TeamType"]},
                                 {"env", _stage->getConfig()["Env"]},
                                 {"viewName", "SpStageTeamView"},
                                 {"ruleList", Value::list({"StageSp_TeamHint"})},
                                 {"showSaveBtn", true},
                                 {"showScreenBtn", true}})));
}

void SpStageMediator::onClickBonus() {
  // The answer only sets the flag, as the hero's screen is about to cover this one.
  // `resumeWithData` opens the popup again.
  dispatch(PopupEvent("SpStageShowHeroView", _stage->getId(),
                      whileAlive([this](const Value& answer) { _isBonusWaiting = answer["comesBack"].isOn(); })));
}
