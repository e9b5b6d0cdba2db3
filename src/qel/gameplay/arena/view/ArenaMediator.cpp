/*
 * Drives the arena screen, which shows either an open season with the player's standing and the
 * rivals, or the rest between seasons with its podium. reload() requests the data and showPage()
 * draws it, noting season id and state in _shownPhase; from this, later calls learn whether the
 * phase has changed and whether anything has been drawn yet. Messages for the arriving player wait
 * in greet() until the screen has finished launching and a page is drawn, whichever comes last.
 * The countdowns of both phases end in reload(), which brings in the next one.
 */
#include "qel/gameplay/arena/view/ArenaMediator.h"

#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/activity/model/HeroBuffActivity.h"
#include "qel/gameplay/arena/ArenaEvents.h"
#include "qel/gameplay/arena/controller/ArenaSystem.h"
#include "qel/gameplay/arena/view/ArenaChallengeWidget.h"
#include "qel/gameplay/arena/view/ArenaRivalCell.h"
#include "qel/gameplay/develop/controller/DevelopSystem.h"
#include "qel/gameplay/develop/model/Player.h"
#include "qel/gameplay/shared/popups/SpStageRuleMediator.h"
#include "qel/gameplay/shop/controller/ShopSystem.h"
#include "qel/gameplay/team/TeamEvents.h"
#include "qel/rules/RankType.h"
#include "qel/utils/GuideState.h"
#include "qel/utils/ShortNumber.h"

void ArenaMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  // These events fetch the arena data again, while those in the next loop redraw the own standing
  // from what is already there.
  for (const EventType event :
       {EVT_RESET_WORKSHIP_DONE, EVT_ARENA_REFRESHARENABYERROR, EVT_TEAMCHANGE_SUCC, EVT_ARENA_PUSH_NEW_REPORT})
    mapEventListener(event, &ArenaMediator::reload);
  for (const EventType event : {EVT_ARENA_CHOOSE_HEAD_SUCC, EVT_ARENA_CHALLANGEREFRESH, EVT_ARENA_REFRESHENERY})
    mapEventListener(event, &ArenaMediator::showStanding);
  mapEventListener(EVT_ARENA_GETSEASONREWARD, &ArenaMediator::onSeasonRewarded);
}

void ArenaMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  // The options may come wrapped in viewData or as the data itself. isLoaded, further down, is
  // read from the outer data in both cases.
  _viewData = data.has("viewData") ? data["viewData"] : data;
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Home_Arena"),
                                             .currencyInfo = {"IR_Arena", "IR_Diamond", "IR_Gold"},
                                             .onBack = bind(&ArenaMediator::onClickBack)});
  bindButtons();
  _page = bindWidget<ArenaChallengeWidget>("page");
  // Without a configured interval the hint changes every 10 seconds.
  getView()->schedule(whileAlive([this](float) { showNextHint(); }),
                      ConfigReader::getConfigValue("Arena_BubbleSeconds").asInt32(10));
  // The caller can state that the arena data is already there, which saves the request. This has
  // to follow the binding of _page, because showPage() uses it.
  if (data["isLoaded"].isOn()) return showPage();
  reload();
}

void ArenaMediator::didFinishLaunching(ViewTransitionType transition) {
  QelAreaViewMediator::didFinishLaunching(transition);
  // The first page may have been drawn before the transition ended, in which case greet() held
  // back and has to be called again here.
  _isInSight = true;
  greet();
}

void ArenaMediator::resumeWithData(const Value&) {
  // Before the first answer there is nothing to redraw, and calling showPage() now would mark a
  // phase as shown too early.
  if (_shownPhase) showPage();
}

void ArenaMediator::bindButtons() {
  const auto onTap = [this](const char* path, Callback<void()> act) {
    ui::onTap(*this, child(path), [act] { act(); });
  };
  onTap("buttons.btn_award", [this] { dispatch(ViewEvent(EVT_PUSH_VIEW, "ArenaAwardView")); });
  onTap("buttons.btn_report", [this] { dispatch(ViewEvent(EVT_PUSH_VIEW, "ArenaReportView")); });
  onTap("buttons.btn_rank", [this] {
    dispatch(ViewEvent(EVT_PUSH_VIEW, "RankMainView", {}, Value::map({{"rankType", RankType::kArena}})));
  });
  onTap("buttons.btn_rule", [this] { showRules(*this, Strings::get("Home_Arena"), "Arena_Rule"); });
  onTap("buttons.btn_shop", [this] { _shopSystem->tryEnterShop(ShopType::kArena); });
  onTap("buttons.btn_declare", [this] { onClickDeclare(); });
  onTap("topnode.iconpanel", [this] { dispatch(PopupEvent("ArenaChangeImageView")); });
  onTap("topnode.timenode", [this] { dispatch(PopupEvent("ArenaOffGameTipView")); });
  onTap("topnode.btn_embattle", [this] { _arenaSystem->tryEnterEmbattle(); });
  onTap("btn_season", [this] { _arenaSystem->requestGetSeasonReward(); });
  RedPoint::addTo(child("buttons.btn_award"), [this] { return _arenaSystem->getArena().hasUnreceive(); });
  RedPoint::addTo(child("buttons.btn_report"), [this] { return _arenaSystem->getArena().isBeaten(); });
  // The red point can be asked for before the first page is drawn, so _shownPhase is tested first.
  RedPoint::addTo(child("topnode.btn_embattle"), [this] { return _shownPhase && _arenaSystem->isArenaCanEmbattle(); });
}

void ArenaMediator::reload() {
  // The second callback draws the page; the last one leaves for the home view rather than staying
  // on a screen with nothing to show.
  _arenaSystem->requestArenaData(
      {}, bind(&ArenaMediator::showPage), whileAlive([this] {
        dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, Value::map({{"viewName", "homeView"}})));
      }));
}

void ArenaMediator::showPage() {
  const Arena& arena = _arenaSystem->getArena();
  const Value phase = Value::list({arena.getCurId(), arena.getCurState()});
  // On the first call the old value is empty, so no event is sent, yet it still differs from phase
  // and the list is scrolled to the own cell. If season 7 goes from open to rest, the two lists
  // differ in the state and the event goes out.
  const Value before = std::exchange(_shownPhase, phase);
  if (before && before != phase) dispatch(Event(EVT_ARENA_GETDATACLOSEVIEW));
  const bool isOpen = arena.getCurState() == ArenaState::kOpen;
  for (const char* path : {"page", "topnode", "buttons.btn_award", "buttons.btn_declare"})
    child(path)->setVisible(isOpen);
  child("rest")->setVisible(!isOpen);
  child("btn_season")->setVisible(arena.getRestRecord().hasReward);
  if (isOpen) {
    showStanding();
    // The scroll position is kept only within the same phase; a new season starts at the own cell.
    _page->refreshView(before == phase);
  } else {
    showRestPage();
  }
  // Comes last because the bubbles of greet() need the cells that refreshView() has just loaded.
  greet();
}

void ArenaMediator::showStanding() {
  const Arena& arena = _arenaSystem->getArena();
  ArenaRivalCell::showHead(child("topnode.iconpanel"), arena.getHeadImg(), 0.65f);
  setText("topnode.namelabel", _developSystem->getPlayer()->getNickName());
  setText("topnode.combatlabel2", Strings::get("Arena_Combat", {{"combat", FormatNumberToKMB(arena.getCombat())}}));
  setText("topnode.ranknode", ArenaRivalCell::describeRank(arena.getCurRank()));
  fillRewardRow(*this, child("topnode.rewardnode"), arena.getDailyRankRewards(), TextAlign::kLeft);
  showSeasonTime();
  showNextHint();
}

void ArenaMediator::showSeasonTime() {
  const Arena& arena = _arenaSystem->getArena();
  setText("topnode.timenode.name", Strings::get(arena.getSeasonConfig()["Name"].text()));
  // The text's own time slot is filled with the literal ${time}, which leaves a placeholder in the
  // format for the countdown to fill in.
  Countdown::start(child<Text>("topnode.timenode.time"), {.endsAt = arena.getCurSleepTime(),
                                                          .format = Strings::get("Arena_EndsIn", {{"time", "${time}"}}),
                                                          .onEnd = bind(&ArenaMediator::reload)});
}

// The way to the next rank reward and the word on worship take turns.
void ArenaMediator::showNextHint() {
  // With a next reward rank the flag flips on each call, so the two hints alternate; without one
  // it stays false. showStanding() calls this too, so a redraw also moves the turn on. When it is
  // not the rank's turn, a hero buff goes before the general word on worship.
  const auto climb = _arenaSystem->getShowNextBubbleLevel();
  _showsRankHint = climb && !_showsRankHint;
  const HeroBuffActivity* buff = _arenaSystem->findHeroBuff();
  setText("page.hint", _showsRankHint ? Strings::get("Arena_Rank_Reward_Text", {{"rank", *climb}})
                       : buff         ? Strings::get("Arena_Recommended", {{"heroes", buff->getTargetStr()}})
                                      : Strings::get("Arena_Tips_WorshipAssist"));
}

void ArenaMediator::showRestPage() {
  const ArenaRestRecord& rest = _arenaSystem->getArena().getRestRecord();
  for (size_t place = 0; place < rest.podium.size(); ++place) {
    Node* holder = child("rest.place" + std::to_string(place + 1));
    // The podium uses copies of the rivals' cell template. Index 0 goes to rest.place1, and each
    // holder is emptied first, as this page is drawn again on every reload or resume and the cells
    // would otherwise pile up.
    const Ref<Node> cell = ui::copyOf(child("page.respectpanel"));
    ArenaRivalCell::fill(cell.get(), *_arenaSystem.get(), rest.podium[place]);
    holder->removeAllChildren();
    holder->addChild(cell);
  }
  setText("rest.rank", Strings::get("Arena_FinalRank", {{"rank", ArenaRivalCell::describeRank(rest.rank)}}));
  Countdown::start(child<Text>("rest.time"), {.endsAt = _arenaSystem->getArena().getCurOverTime(),
                                              .format = Strings::get("Arena_NextSeasonIn", {{"time", "${time}"}}),
                                              .onEnd = bind(&ArenaMediator::reload)});
}

void ArenaMediator::greet() {
  // The exchange stands last so that short-circuiting spares it: a call that comes too early
  // returns without setting _hasGreeted, and the greeting is still due. Once both conditions hold,
  // it happens a single time for this screen.
  if (!_isInSight || !_shownPhase || std::exchange(_hasGreeted, true)) return;
  // The greetings go by precedence. A request to open the reports leaves out all the rest, and the
  // tip after a defeat leaves out the diamond tip and the popup.
  if (_viewData["pushReportView"].isOn()) {
    dispatch(ViewEvent(EVT_PUSH_VIEW, "ArenaReportView"));
    return;
  }
  if (_viewData["showLoseTip"].isOn()) return _page->showLoseTip();
  const Arena& arena = _arenaSystem->getArena();
  _page->showGetDiamondRewardTip();
  // The popup is kept away from a running guide. requestOffTip() is sent from the popup's
  // callback, not when it is opened.
  if (arena.hasTip() && arena.getCurState() == ArenaState::kOpen && !isGuiding(*this))
    dispatch(
        PopupEvent("ArenaOffGameTipView", {}, whileAlive([this](const Value&) { _arenaSystem->requestOffTip(); })));
}

void ArenaMediator::onSeasonRewarded(const Event& event) {
  // Redrawn first, so that the season button already follows the new hasReward when the rewards
  // appear.
  showPage();
  _developSystem->showRewards(event.getData()["response"]["rewards"]);
}

void ArenaMediator::onClickBack() {
  if (!_viewData["isBackEntrance"].isOn()) return dismiss();
  dispatch(ViewEvent(EVT_SWITCH_VIEW, "ArenaEntranceView"));
}

void ArenaMediator::onClickDeclare() {
  // A copy, since the record may be replaced while the popup is open. An unchanged text is not
  // sent.
  const std::string before = _arenaSystem->getChallengeRecord().declareText;
  dispatch(
      PopupEvent("ArenaManifestoTipView", Value::map({{"content", before}}), whileAlive([=, this](const Value& answer) {
                   if (isConfirmed(answer) && answer["content"].asText() != before)
                     _arenaSystem->requestChangeDeclare(answer["content"].asText());
                 })));
}
