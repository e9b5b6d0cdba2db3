#include "qel/gameplay/challenges/teamBattle/view/TeamBattleMediator.h"

#include "engine/nodes/Node.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/systems/StatisticSystem.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/challenges/teamBattle/TeamBattleEvents.h"
#include "qel/gameplay/challenges/teamBattle/controller/TeamBattleSystem.h"
#include "qel/gameplay/challenges/teamBattle/view/TeamBattlePageMediator.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"
#include "qel/gameplay/shared/entries/ChallengeHub.h"
#include "qel/gameplay/social/chat/view/HomeChatMessageWidget.h"
#include "qel/rules/ChatRules.h"
#include "vosk/Injector.h"

void TeamBattleMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  mapEventListener(EVT_TB_JOIN_SUCC, &TeamBattleMediator::onTeamChanged);
  mapEventListener(EVT_TB_UPDATEDATA_SUCC, &TeamBattleMediator::onTeamChanged);
  mapEventListener(EVT_TEAMBATTLE_LEAVETEAM_SUCC, &TeamBattleMediator::onLeft);
  mapEventListener(EVT_TB_RESET_SUCC, &TeamBattleMediator::onReset);
}

void TeamBattleMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  _data = data;
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("TeamBattle_Btn_Title"),
                                             .currencyInfo = {"IR_Power", "IR_Diamond", "IR_Gold"},
                                             .onBack = [this] { ChallengeHub::leave(*this, _data); },
                                             .hasAnim = true});
  showPage(data);
  ui::onTap(*this, child("main.btn_collect"), bind(&TeamBattleMediator::onClickCollect));
  RedPoint::addTo(child("main.btn_collect"), [this] { return _teamBattleSystem->isCollectRewardToGet(); });
  ui::onTap(*this, child("main.btn_rules"),
            [this] { showRules(*this, Strings::get("SPECIAL_STAGE_TEXT_16"), "TeamBattle_NewRule"); });
  if (data["showTips"].isOn()) ui::toast(*this, data["showTips"].text());
  _ticker = bindChatTicker(*this, child("chat"), ChannelId::kTeamBattleFilter, ChatTabType::kTeam);
  _customData->markGameGlanceByTag(GameGlanceType::kTeamBattle);
  if (_teamBattleSystem->getTeamBattle().getRivals().empty()) _teamBattleSystem->requestUpdateTeamInfo();
}

void TeamBattleMediator::didFinishLaunching(ViewTransitionType transition) {
  QelAreaViewMediator::didFinishLaunching(transition);
  if (_data["showFormation"].isOn() && _teamBattleSystem->isHasJoinTeam())
    dispatch(ViewEvent(EVT_PUSH_VIEW, "teamBattleEmbattleView", {}, Value::map({{"enterView", "teamBattleView"}})));
}

void TeamBattleMediator::resumeWithData(const Value& data) {
  QelAreaViewMediator::resumeWithData(data);
  if (_hasMissedReset) return onReset();
  if (_ticker) _ticker->updateView();
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

void TeamBattleMediator::showPage(const Value& data) {
  const Ref<Node> view = getInjector()->createView(_teamBattleSystem->isHasJoinTeam() ? "teamBattlePrepareView"
                                                                                      : "teamBattleDifficultyView");
  view->setName("view");
  child("page")->removeAllChildren();
  dynamic_cast<TeamBattlePageMediator&>(*addSubLayerTo(child("page"), view)).setupView(data);
}

// Opens this screen anew, with the same way back. The lobby is replaced before that, in case the request fails.
void TeamBattleMediator::onLeft() {
  showPage({});
  _teamBattleSystem->requestMainInfo(whileAlive([this](Value answer) {
    dispatch(ViewEvent(EVT_SWITCH_VIEW, "teamBattleView", {}, answer.set("isBackEntrance", _data["isBackEntrance"])));
  }));
}

// If the player has gone on from here, such as into a ladder match, they are told when they come back.
void TeamBattleMediator::onReset() {
  _hasMissedReset = !getCurrentSceneMediator()->getTopViewName().starts_with("teamBattle");
  if (!_hasMissedReset) _teamBattleSystem->gotoMainBattleView();
}

void TeamBattleMediator::onClickCollect() {
  dispatch(ViewEvent(EVT_PUSH_VIEW, "teamBattleCollectView"));
  StatisticSystem::send({{"type", "clickpoint"}, {"point", "challange_teambattle_collect_click"}});
}
