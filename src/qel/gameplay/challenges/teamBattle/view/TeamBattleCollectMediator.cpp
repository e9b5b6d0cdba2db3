#include "qel/gameplay/challenges/teamBattle/view/TeamBattleCollectMediator.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/teamBattle/controller/TeamBattleSystem.h"
#include "qel/gameplay/challenges/teamBattle/model/TeamBattle.h"
#include "qel/gameplay/challenges/teamBattle/model/TeamBattleCollect.h"
#include "qel/gameplay/player/task/model/Condition.h"
#include "qel/rules/ResultCode.h"
#include "qel/utils/toast/ToastEvent.h"

void TeamBattleCollectMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  bindWidget<TopInfoWidget>(
      "topinfo_node",
      {.title = Strings::get("TeamBattle_Collect"), .currencyInfo = {"IR_Diamond"}, .onBack = [this] { dismiss(); }});
  TabBarData bar{.onClickTab = onTab([this](int tab) {
                   _page = static_cast<size_t>(tab - 1);
                   showPage();
                 })};
  const auto isReady = [](const TeamBattleCollect* entry) {
    return entry->getStatus() == TBCollectStatus::kFinishNotGet;
  };
  for (const TeamBattle::CollectPage& page : _teamBattleSystem->getTeamBattle().getCollectPageList())
    bar.btnDatas.push_back({.tabText = Strings::get(page.config["name"].text()),
                            .redPointFunc = [&page, isReady] { return std::ranges::any_of(page.list, isReady); }});
  auto* tabs = bindWidget<TabBtnWidget>("tabs", {});
  tabs->initTabBtn(std::move(bar));
  tabs->selectTabByTag(1);
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &TeamBattleCollectMediator::showPage);
}

void TeamBattleCollectMediator::showPage() {
  Node* row = child("main.entries");
  row->removeAllChildren();
  for (const TeamBattleCollect* entry : _teamBattleSystem->getTeamBattle().getCollectPageList().at(_page).list) {
    const Ref<Node> card = ui::copyOf(child("clone_entry"), entry->getId());
    card->setPosition((card->getWidth() + 18) * static_cast<float>(row->getChildren().size()), 0);
    row->addChild(card);
    fillEntry(card.get(), *entry);
  }
}

void TeamBattleCollectMediator::fillEntry(Node* card, const TeamBattleCollect& entry) {
  const Value &hero = ConfigReader::requireRecordById("HeroBase", entry.getHeroId()),
              &next = entry.getConditionConfig();
  const int64_t wins = entry.getCondition().getTaskValueByIndex(1).value_or(Condition::TaskValue()).currentValue;
  ui::putInto(card->child("portrait"),
              RoleFactory::createSingleRolePic(hero["BattleModel"].text(), RolePicType::kSmallPortrait));
  card->child("portrait")->setGray(wins == 0);
  card->setText("txt_name", Strings::get(hero["Name"].text()));
  card->setText("txt_level",
                Strings::get("TeamBattle_CollectLevel", {{"level", entry.getLevel()}, {"most", entry.getMaxLevel()}}));
  card->setText("txt_wins", next ? Strings::get("TeamBattle_CollectWins", {{"wins", wins}, {"target", next["wins"]}})
                                 : Strings::get("TeamBattle_CollectDone"));
  card->child<Bar>("track.bar")
      ->setPercent(next ? std::min(100.f, 100.f * static_cast<float>(wins) / next["wins"].asInt32()) : 100);
  fillRewardRow(*this, card->child("rewards"), next["reward"], TextAlign::kLeft);
  const bool isReady = entry.getStatus() == TBCollectStatus::kFinishNotGet;
  card->child("btn_take")->setVisible(!next.isNothing());
  card->child("btn_take")->setGray(!isReady);
  ui::onTap(*this, card->child("btn_take"), [this, isReady, id = entry.getId()] {
    if (!isReady) return void(dispatch(ShowTipEvent(Strings::find(GS_NOT_DONE))));
    _teamBattleSystem->requestCollectReward(id);
  });
}
