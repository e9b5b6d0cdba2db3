#include "qel/gameplay/contests/peakBattle/view/PeakBattleMainMediator.h"

#include "engine/anim/Clip.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/peakBattle/controller/PeakBattleSystem.h"
#include "qel/gameplay/contests/peakBattle/view/PeakBattleParts.h"
#include "qel/gameplay/player/playerInfo/view/PlayerHeadWidget.h"
#include "qel/launch/login/controller/LoginSystem.h"
#include "qel/launch/login/model/ServerInfo.h"
#include "qel/rules/PeakBattleRules.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

void PeakBattleMainMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  _isBackEntrance = data["isBackEntrance"].isOn();
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("TopBattle_Text_26"),
                                             .currencyInfo = {"IR_Diamond", "IR_Gold"},
                                             .onBack = bind(&PeakBattleMainMediator::onClickBack)});
  bindButtons();
  showStanding();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &PeakBattleMainMediator::showStanding);
  // The daily hours begin and end without a word from the server.
  getView()->schedule(whileAlive([this](float) { showMatchButton(); }), 1);
  if (!data.has("best")) return reload();
  showSeason(data);
}

void PeakBattleMainMediator::bindButtons() {
  bindWidget<OneLevelMainButton>("right.btn_match", {.text = Strings::get("TopBattle_Match"),
                                                     .onClick = bind(&PeakBattleMainMediator::onClickMatch)});
  for (const auto& [path, view] : {std::pair{"left.btn_tasks", "PeakBattleTaskView"},
                                   {"left.btn_ranks", "PeakBattleRankView"},
                                   {"left.btn_rules", "PeakBattleRuleView"}})
    ui::onTap(*this, child(path), [this, view] {
      qelAudio::play("Se_Click_Open_2");
      dispatch(PopupEvent(view));
    });
  RedPoint::addTo(child("left.btn_tasks"), whileAlive([this] { return _system->hasRedPoint(); }))->offset(-16, -10);
}

void PeakBattleMainMediator::reload() {
  _system->requestPeakBattleInfo(true, bind(&PeakBattleMainMediator::showSeason));
}

void PeakBattleMainMediator::showSeason(const Value& info) {
  const PeakBattle& model = _system->getPeakBattleModel();
  const bool hasEnded = GameServerAgent::remoteTimestamp() >= model.getEndTime();
  Countdown::start(child<Text>("main.txt_time"),
                   {.endsAt = hasEnded ? model.getNextStartTime() : model.getEndTime(),
                    .format = Strings::get(hasEnded ? "TopBattle_NextSeason" : "TopBattle_EndsIn"),
                    .onEnd = bind(&PeakBattleMainMediator::reload)});
  setText("left.own.txt_rank", info["rank"].isOn() ? info["rank"].asText() : Strings::get("RankList_NotRanked"));
  showBest(info["best"]);
  if (!hasEnded) greetSeason();
}

void PeakBattleMainMediator::showBest(const Value& rows) {
  Node* list = child("left.best");
  list->removeAllChildren();
  for (const Value& best : rows.items()) {
    const Ref<Node> row = ui::copyOf(child("clone_best"));
    row->setPosition(0, list->getHeight() - row->getHeight() * static_cast<float>(list->getChildren().size() + 1));
    showRankGround(row.get(), best["rank"].asInt(), false);
    showRankPlace(row.get(), best["rank"].asInt(), "");
    row->setText("txt_name", best["nickname"].asText());
    row->setText("txt_score", PeakBattleParts::nameTier(PeakBattleRules::findTier(best["value"].asInt())) + "  " +
                                  best["value"].asText());
    const auto head = make<PlayerHeadWidget>(this);
    head->refresh(Value::map({{"id", best["headImg"]},
                              {"frameId", best["headFrame"]},
                              {"serverParams", Value::map({{"rid", best["rid"]}})}}));
    row->child("head")->addChild(head);
    list->addChild(row);
  }
}

void PeakBattleMainMediator::showStanding() {
  const PeakBattle& model = _system->getPeakBattleModel();
  const Value& tier = model.getTierConfig();
  if (Node* cup = child("main.cup"); cup->getUserValue("tier") != model.getTopBattleId()) {
    cup->setUserValue("tier", model.getTopBattleId());
    cup->removeAllChildren();
    cup->addChild(PeakBattleParts::createCup(tier, 1));
  }
  setText("main.txt_tier", PeakBattleParts::nameTier(tier));
  PeakBattleParts::showScoreBar(child("main.score"), tier, model.getScore());
  setText("main.streak.txt", std::to_string(model.getWinStreakNum()));
  _system->refreshWinIcon(child("main.marks.winNode"));
  const int64_t privileges = _system->getPrivilegeNum();
  child("right.privilege.icon")->setGray(privileges == 0);
  setText("right.privilege.txt",
          Strings::get(privileges > 0 ? "TopBattle_Privilege_Count" : "TopBattle_NoPrivilege", {{"num", privileges}}));
  showMatchButton();
}

void PeakBattleMainMediator::showMatchButton() {
  const MatchProblem problem = _system->checkMatch();
  child("right.btn_match")->setGray(problem != MatchProblem::kNone);
  setText("right.txt_why", PeakBattleSystem::describe(problem));
}

void PeakBattleMainMediator::greetSeason() {
  constexpr float kBannerMaskOpacity = 232;
  if (_system->getPopupNewSeasonView()) {
    _system->setPopupNewSeasonView();
    dispatch(PopupEvent("PeakRankNewSeasonView", {}, {}, kBannerMaskOpacity));
  }
  if (!_system->getInitServerView()) return;
  _system->requestInitServer(whileAlive([this] {
    _system->setInitServerView();
    const Ref<LoginSystem> login = getInjector()->getInstance<LoginSystem>();
    if (const ServerInfo* server = login ? login->getCurServer() : nullptr)
      dispatch(ShowTipEvent(Strings::get("TopBattle_Joined", {{"server", server->getName()}})));
    _system->requestPeakBattleInfo(false, bind(&PeakBattleMainMediator::showSeason));
  }));
}

// Goes back to the arenas' entrance. After a battle that screen doesn't lie beneath this one, so it is opened anew.
void PeakBattleMainMediator::onClickBack() {
  if (!_isBackEntrance) return dismiss();
  dispatch(ViewEvent(EVT_SWITCH_VIEW, "ArenaEntranceView"));
}

void PeakBattleMainMediator::onClickMatch() {
  if (const MatchProblem problem = _system->checkMatch(); problem != MatchProblem::kNone)
    return void(dispatch(ShowTipEvent(PeakBattleSystem::describe(problem))));
  qelAudio::play("Se_Click_Common_1");
  _system->requestMatching();
}
