/*
 * Shows three pages of reports that can be swiped or turned with arrows, and lets the player
 * replay or share a fight. Both ways of turning lead to showPage, which updates arrows and dots,
 * hides the share panel and builds the page on its first visit. The data comes from getReports,
 * not from the running heat of getHeat. Replay requests start from makeWayBack, which names the
 * page they were made on. One share panel serves all rows, with the chosen report kept in
 * _sharedReport.
 */
#include "qel/gameplay/contests/tournament/view/pages/ZyvFightReportMediator.h"

#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvBracketWidget.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvParts.h"
#include "qel/gameplay/social/chat/controller/ChatShareSystem.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/utils/toast/ToastEvent.h"

void ZyvFightReportMediator::setupView(const Value& data) {
  // Without a given index, a running heat begins with the wonderful fights, since the other two
  // pages show just a note until it is over. The clamp keeps an index from outside within the
  // three pages.
  const int first = std::clamp<int>(data["viewIndex"].asInt32(isRunning() ? kWonderful : kOwn), kOwn, kWonderful);
  child<PageView>("pages")->jumpToPage(first);
  child<PageView>("pages")->setTurnHandler(bind(&ZyvFightReportMediator::showPage));
  ui::onTap(*this, child("btn_left"), [this] { turnBy(-1); });
  ui::onTap(*this, child("btn_right"), [this] { turnBy(1); });
  // If a tap on an arrow also reached the pages, they would take it for a swipe that was too short, and spring back.
  for (const char* arrow : {"btn_left", "btn_right"}) child(arrow)->setSwallowTouches(true);
  // The first page is shown by a direct call, so its content does not depend on the turn handler.
  showPage(first);
}

bool ZyvFightReportMediator::isRunning() const {
  return getReports().getStatus() == kZyvStatus::kFrist || getReports().getStatus() == kZyvStatus::kFinal;
}

void ZyvFightReportMediator::turnBy(int step) {
  // _page is set by showPage before the scrolling starts, and the clamp makes a step beyond either
  // end stay on the same page.
  showPage(std::clamp<int>(_page + step, kOwn, kWonderful));
  child<PageView>("pages")->scrollToPage(_page);
}

void ZyvFightReportMediator::showPage(int page) {
  _page = page;
  child("btn_left")->setVisible(page != kOwn);
  child("btn_right")->setVisible(page != kWonderful);
  for (int dot : {kOwn, kTopEight, kWonderful}) child("dot_" + std::to_string(dot))->setOpacity(dot == page ? 255 : 90);
  showSharePanel(false);
  // insert reports whether the page is new to the set. A later visit ends here, so the tables and
  // the bracket are not built twice, even if the handler names the same page again.
  if (!_builtPages.insert(page).second) return;
  if (page == kOwn) buildOwnReports();
  if (page == kTopEight) buildTopEight();
  if (page == kWonderful) buildWonderfulReports();
}

void ZyvFightReportMediator::buildOwnReports() {
  const ZyvFight& heat = getReports();
  const int rounds = heat.getMyAllRound();
  // Own reports appear only when the player's run has ended. Until then, or with no rounds at all,
  // the note stands in place of the list.
  if (rounds == 0 || heat.getMyStatus() != kMyStatus::kGameOver)
    return showEmptyNote(child("pages.own.list"), Strings::get("ZyvFight_NoOwnReports"), Ground::kDark);
  child("pages.own.record")->setVisible(true);
  setText("pages.own.record.txt_record", StringFormat("{}{}{}{}", heat.getWinCount(), Strings::get("ZYV_MainUI9"),
                                                      heat.getLoseCount(), Strings::get("ZYV_MainUI8")));
  setText("pages.own.record.txt_score", std::to_string(heat.getScore()));
  // Rank -1 means no rank. The text for it goes into the label, and the number's field is left
  // alone.
  if (heat.getRank() == -1)
    setText("pages.own.record.lbl_rank", Strings::get("ZyvFight_Text8"));
  else
    setText("pages.own.record.txt_rank", std::to_string(heat.getRank()));
  // The newest round comes first: with 5 rounds, row 0 shows round 5 and row 4 shows round 1.
  LuaTableView::placeOn(child("pages.own.list"),
                        {.cellNumFunc = [rounds] { return static_cast<size_t>(rounds); },
                         .cellTemplate = child("clone_row"),
                         .fillCell = [this, rounds](Node* row, int index) { fillOwnRow(row, rounds - index); }});
}

void ZyvFightReportMediator::buildTopEight() {
  if (getReports().getFinalMatchTree().empty() || isRunning())
    return showEmptyNote(child("pages.eight.note"), Strings::get("ZyvFight_NoFinals"), Ground::kDark);
  child("pages.eight.bracket")->setVisible(true);
  bindWidget<ZyvBracketWidget>("pages.eight.bracket", {makeWayBack(kTopEight)})->show(getReports());
}

void ZyvFightReportMediator::buildWonderfulReports() {
  // The table asks for its rows after this method has returned, so the fill function carries its
  // own copy of the reports.
  const std::vector<ZyvFightReport> reports = getReports().getWonderfulReportList();
  if (reports.empty())
    return showEmptyNote(child("pages.wonderful.list"), Strings::get("ZyvFight_NoFights"), Ground::kDark);
  LuaTableView::placeOn(child("pages.wonderful.list"),
                        {.cellNumFunc = [count = reports.size()] { return count; },
                         .cellTemplate = child("clone_row"),
                         .fillCell = [this, reports](Node* row, int index) { fillWonderfulRow(row, reports[index]); }});
}

void ZyvFightReportMediator::fillOwnRow(Node* row, int round) {
  ZyvParts::MatchRow match = ZyvParts::describeOwnMatch(*_system, getReports(), round);
  // Without rival info for the round there is no report key, and the row gets neither a replay nor
  // a share handler. The key is copied, so the handlers do not hold on to the pointer.
  if (const ZyvRivalInfo* info = getReports().getRivalInfoByRound(round)) {
    const std::string key = info->reportKey;
    match.onReplay = [this, key] { _system->requestBattleRecord(makeWayBack(kOwn).set("reportId", key)); };
    match.onShare = [this, key](Node* button) { share(button, key); };
  }
  ZyvParts::fillMatchRow(*this, *_system, row, match);
}

void ZyvFightReportMediator::fillWonderfulRow(Node* row, const ZyvFightReport& report) {
  const ZyvFightPlayer attacker = report.getAtkInfo(), defender = report.getDefInfo();
  // The outcome of a fight that the player has not watched is passed on as -1, so the row does not
  // give it away.
  const int result = _system->isWdReportWatched(report.getRound()) ? report.getAtkWin() : -1;
  // The replay is seen from the player's side if they were the defender, and otherwise from the
  // attacker's, who may also be the player.
  const Value record =
      makeWayBack(kWonderful)
          .set("reportId", report.getReportKey())
          .set("index", report.getRound())
          .set("mainPlayerId", (defender.getRid() == _system->getOwnRid() ? defender : attacker).getRid());
  ZyvParts::fillMatchRow(*this, *_system, row,
                         {.round = report.getRound(),
                          .left = {attacker, attacker.getCurHeros(), result},
                          .right = {defender, defender.getCurHeros(), ZyvParts::opposite(result)},
                          .onReplay = [this, record] { _system->requestWatchTourVsShow(record); },
                          .onShare = [this, key = report.getReportKey()](Node* button) { share(button, key); }});
}

Value ZyvFightReportMediator::makeWayBack(int page) const {
  return Value::map({{"viewType", kViewType::kReport}, {"viewTypeIndex", page}});
}

// Makes the panel for sharing. A touch beside the panel hides it.
void ZyvFightReportMediator::makeSharePanel() {
  const Ref<Node> panel = ChatShareEnterWidget::createWidgetNode();
  panel->setName("share");
  panel->setAnchorPoint({0.5f, 0});
  // Touches on the panel must stop here. If they went on to the node beside it, the panel would
  // hide before its buttons were used.
  panel->setSwallowTouches(true);
  getView()->addChild(panel, 1000);
  _sharePanel =
      bindWidget<ChatShareEnterWidget>(panel.get(), {.showTimes = true,
                                                     .onWorldShareClicked = [this] { shareIn(ChatTabType::kWorld); },
                                                     .onClubShareClicked = [this] { shareIn(ChatTabType::kUnion); }});
  child("beside_share")->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kBegan) showSharePanel(false);
  }));
}

void ZyvFightReportMediator::showSharePanel(bool isShown) {
  // The panel is made at the first share, but showPage calls this on each turn, so the pointer may
  // still be null.
  if (_sharePanel) _sharePanel->setVisible(isShown);
  child("beside_share")->setVisible(isShown);
}

void ZyvFightReportMediator::share(Node* button, const std::string& reportKey) {
  if (const auto unlock = _systemKeeper->isUnlock("ReportShare"); !unlock) {
    dispatch(ShowTipEvent(unlock.tip));
    return;
  }
  if (!_sharePanel) makeSharePanel();
  // The panel's handlers are bound once for all rows, so the report has to be remembered here for
  // shareIn.
  _sharedReport = reportKey;
  showSharePanel(true);
  _sharePanel->updateTimes(MessageType::kReport);
  // The button's position is relative to its parent. It goes through world space to reach the
  // coordinates of the view, where the panel is placed.
  const Vec2 at = getView()->convertToNodeSpace(button->getParent()->convertToWorldSpace(button->getPosition()));
  // A button lower than the panel is high gets it 30 above, others 210 below. With a panel 200
  // high, a button at 150 puts it at 180, and one at 400 at 190. To the right, x stops at the
  // view's width less the panel's.
  const bool isLow = at.y < _sharePanel->getContentSize().height;
  const float furthestRight = getView()->getWidth() - _sharePanel->getContentSize().width;
  _sharePanel->getView()->setPosition(std::min(at.x - 100, furthestRight), at.y + (isLow ? 30.f : -210.f));
}

void ZyvFightReportMediator::shareIn(int channel) {
  _shareSystem->chatShare(Value::map({{"reportId", _sharedReport}, {"gameEnv", GameEnvType::kZyv}}), channel);
  showSharePanel(false);
}
