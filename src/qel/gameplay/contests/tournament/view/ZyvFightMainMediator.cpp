#include "qel/gameplay/contests/tournament/view/ZyvFightMainMediator.h"

#include "engine/nodes/Actions.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvParts.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"
#include "qel/gameplay/trade/shop/controller/ShopSystem.h"
#include "qel/rules/RankType.h"
#include "qel/utils/toast/ToastEvent.h"

void ZyvFightMainMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  mapEventListener(EVT_RECONNECTION_SUCC, &ZyvFightMainMediator::onReconnected);
  mapEventListener(EVT_ZYVFIGHT_RECRUITING, &ZyvFightMainMediator::onRecruiting);
  mapEventListener(EVT_ZYVFIGHT_RESET, &ZyvFightMainMediator::onNewDay);
  mapEventListener(EVT_ZYVFIGHT_UPDATEMATCH_SUCC, &ZyvFightMainMediator::onHeatMovedOn);
  mapEventListener(EVT_ZYVFIGHT_TOURINFO_SUCC, &ZyvFightMainMediator::refreshOffers);
  mapEventListener(EVT_ZYVFIGHT_APPLY_SUCC, &ZyvFightMainMediator::refreshOffers);
}

void ZyvFightMainMediator::setupUIViewHierarchy(const Value& data) {
  constexpr float kPulseSeconds = 30;
  QelAreaViewMediator::setupUIViewHierarchy(data);
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Unlock_Name_ZYV"),
                                             .currencyInfo = {"IR_ZYV", "IR_Gold", "IR_Diamond"},
                                             .onBack = [this] { dismiss(); }});
  bindButtons();
  const Value& wanted = data.has("viewData") ? data["viewData"] : data;
  _reportPage = wanted["viewTypeIndex"];
  _tabs = bindWidget<TabBtnWidget>("tabs", {});
  _tabs->initTabBtn({.btnDatas = {{.tabText = Strings::get("ZyvFight_TabMatch")},
                                  {.tabText = Strings::get("ZyvFight_TabMine")},
                                  {.tabText = Strings::get("ZyvFight_TabReports")}},
                     .onClickTab = onTab([this](int tab) { onClickTab(tab); })},
                    {.hideBg = true});
  _toldRound = findLastOwnResult();
  _tabs->selectTabByTag(std::clamp<int>(wanted["viewType"].asInt32(), kViewType::kMain, kViewType::kReport));
  getView()->schedule(whileAlive([this](float) { followClock(); }), 1);
  getView()->schedule(whileAlive([this](float) {
                        if (_page) _system->requestInSystemPulse(_page->getViewName());
                      }),
                      kPulseSeconds);
}

void ZyvFightMainMediator::bindButtons() {
  ui::onTap(*this, child("buttons.btn_bet"), [this] { onClickBet(); });
  ui::onTap(*this, child("entry.btn_apply"), [this] { _system->tryApply(); });
  ui::onTap(*this, child("buttons.btn_ranks"), [this] {
    _rankSystem->tryEnter(Value::map({{"tabType", kTabRankIndex::kZyvFight}}));
  });
  ui::onTap(*this, child("buttons.btn_shop"), [this] { onClickShop(); });
  ui::onTap(*this, child("buttons.btn_rules"), [this] { showRules(*this, Strings::get("ZYV_MainUI25"), "ZYV_Rule"); });
  refreshOffers();
}

void ZyvFightMainMediator::resumeWithData(const Value& data) {
  QelAreaViewMediator::resumeWithData(data);
  if (_page) _page->onRefreshCombat();
  _system->requestRefreshTourInfo();
  if (std::exchange(_isRecruiting, false) && !_system->hasEnoughHeroes()) dispatch(PopupEvent("ZyvFightNoHeroView"));
}

void ZyvFightMainMediator::onClickTab(int viewType) {
  if (viewType == kViewType::kMyMatch && _system->getZyvFight().getMyStatus() == kMyStatus::kNone) {
    ZyvParts::tell(*this, "ZyvFight_ApplyFirst");
    // This waits until the tabs are done with the tap.
    getView()->runAction(act::call(whileAlive([this] { _tabs->selectTabByTag(_viewType); })));
    return;
  }
  _viewType = viewType;
  if (viewType != kViewType::kReport) return showPage(viewType);
  _system->requestTourVsShow(whileAlive([this] {
                               if (_viewType == kViewType::kReport)
                                 showPage(_viewType, Value::map({{"viewIndex", std::exchange(_reportPage, {})}}));
                             }),
                             true);
}

void ZyvFightMainMediator::showPage(int viewType, const Value& data) {
  constexpr const char* kPages[] = {"ZyvFightMainMatchView", "ZyvFightMyMatchView", "ZyvFightReportView"};
  _page = WeakRef<ZyvPageMediator>(ZyvPageMediator::embed(*this, child("page"), kPages[viewType - 1], data));
}

void ZyvFightMainMediator::refreshOffers() {
  const ZyvFight& heat = _system->getZyvFight();
  child("buttons.btn_bet")->setGray(!heat.canOpenBets());
  // A player who watches the heat of their bet may apply for the next heat meanwhile.
  child("entry")->setVisible(heat.getCanJoin() == 1 && heat.getStatus() != kZyvStatus::kApply);
}

int ZyvFightMainMediator::findLastOwnResult() const {
  int last = 0;
  for (const auto& [round, match] : _system->getZyvFight().getRivalsInfo())
    if (match.result >= 0 && !match.rivalRid.empty()) last = round;
  return last;
}

void ZyvFightMainMediator::onHeatMovedOn() {
  refreshOffers();
  const int round = findLastOwnResult();
  if (std::exchange(_toldRound, round) >= round) return;
  const ZyvRivalInfo& match = *_system->getZyvFight().getRivalInfoByRound(round);
  dispatch(ShowTipEvent(
      Strings::get(match.result == 1 ? "ZyvFight_RoundWon" : "ZyvFight_RoundLost",
                   {{"round", ZyvFightSystem::getRoundText(round)}, {"name", match.rival.getNickName()}})));
}

void ZyvFightMainMediator::followClock() {
  const ZyvFight& heat = _system->getZyvFight();
  const Value& times = heat.getCurStageTimeInfo();
  // 0 means that no heat is known, since the screen was opened without `tryEnter` or a request has failed. 1 counts as
  // a time that has just passed, so the server is asked once.
  const int64_t applyEnd = std::max<int64_t>(1, heat.getApplyEndTimestamp());
  int64_t nextChange = heat.getRound() == 0 ? applyEnd : times["endTime"].asInt();
  if (heat.getRound() == ZyvFight::kShowRound) nextChange = applyEnd + TimeUtil::getSecByString(heat.getRankShowTime());
  if (isNewlyPast(nextChange))
    _system->requestData(false);
  else if (heat.getRound() > 0 && heat.getRound() < ZyvFight::kShowRound && isNewlyPast(times["stopFormTime"].asInt()))
    _system->requestRefreshCurrVsInfo();
}

bool ZyvFightMainMediator::isNewlyPast(int64_t time) {
  if (time <= _askedFor || GameServerAgent::remoteTimestamp() <= time) return false;
  _askedFor = time;
  return true;
}

void ZyvFightMainMediator::onNewDay() {
  _tabs->selectTabByTag(kViewType::kMain);
  _system->requestData(false);
}

void ZyvFightMainMediator::onClickBet() {
  if (!_system->getZyvFight().canOpenBets()) return ZyvParts::tell(*this, "ZyvFight_Gamble_EndTip");
  _system->requestOddPlayerList(whileAlive([this] { dispatch(ViewEvent(EVT_PUSH_VIEW, "ZyvFightGuessView")); }));
}

void ZyvFightMainMediator::onClickShop() { _shopSystem->tryEnterShop(ShopType::kTournament); }
