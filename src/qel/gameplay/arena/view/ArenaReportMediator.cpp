/*
 * Shows fight reports in one table under two tabs, the player's own and the brilliant ones.
 * Choosing a tab requests the reports, and only the answer sets _tab and calls showList(), so the
 * rows, the empty note and the tab's kind change together. fillRow() decides who stands on which
 * side and hands the sides to fillSide(), and for own reports also to fillOwnResult(). Watching a
 * replay or leaving the screen tells the arena system which reports have been seen.
 */
#include "qel/gameplay/arena/view/ArenaReportMediator.h"

#include "engine/widgets/Widgets.h"
#include "foundation/Random.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/arena/controller/ArenaTimes.h"
#include "qel/gameplay/arena/view/ArenaRivalCell.h"
#include "qel/utils/ShortNumber.h"

void ArenaReportMediator::setupUIViewHierarchy(const Value& data) {
  ArenaScreen::setupUIViewHierarchy(data);
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Arena_Reports"),
                                             .currencyInfo = {"IR_Arena", "IR_Diamond", "IR_Gold"},
                                             .onBack = bind(&ArenaReportMediator::onClickBack)});
  _table = LuaTableView::placeOn(
      child("list"), {.cellNumFunc = [this] { return getReports().size(); },
                      .cellTemplate = child("clone_row"),
                      .fillCell = [this](Node* row, int index) { fillRow(row, getReports()[size_t(index)]); },
                      .gap = 9});
  const auto load = [this](int tab) {
    _arenaSystem->requestArenaReport(whileAlive([this, tab] {
      // The tab's number is cast straight to the enum, so tabs and ArenaReportType must keep the
      // same numbering.
      _tab = static_cast<ArenaReportType>(tab);
      showList();
    }));
  };
  auto* tabs = bindWidget<TabBtnWidget>("tabs", {});
  tabs->initTabBtn(
      {.btnDatas = {{.tabText = Strings::get("Arena_MyReports")}, {.tabText = Strings::get("Arena_Brilliant")}},
       .onClickTab = onTab(load)});
  tabs->selectTabByTag(1);
  // Goes the same way as the back button and therefore marks the reports as seen too.
  onTapOf(child("btn_go"), [this] { onClickBack(); });
  mapEventListener(EVT_ARENA_REPORTISLIKED, &ArenaReportMediator::onLiked);
}

void ArenaReportMediator::showList() {
  _table->reloadData();
  // An empty list of own fights offers the way back to the arena; an empty list of brilliant ones
  // gets just its note.
  child("btn_go")->setVisible(getReports().empty() && _tab == ArenaReportType::kMyReport);
  const char* note = _tab == ArenaReportType::kMyReport ? "Arean_Text118" : "Arean_Text119";
  showEmptyNote(child("list"), getReports().empty() ? Strings::get(note) : "", Ground::kDark);
}

// Passing true keeps the list where it is, so a like does not make the player lose his place.
void ArenaReportMediator::onLiked() { _table->reloadData(true); }

void ArenaReportMediator::onTapOf(Node* control, Callback<void()> act) {
  ui::onTap(*this, control, [act] { act(); });
}

// At the left stands the player, or of a brilliant fight the winner.
void ArenaReportMediator::fillRow(Node* row, const ArenaReportRecord& report) {
  const bool isOwn = _tab == ArenaReportType::kMyReport;
  // An own report goes by the rid: if the player was attacked, the defender stands at the left. A
  // brilliant one goes by the result, whichever side attacked.
  const bool isAttackerLeft =
      isOwn ? _arenaSystem->isOwn(report.attacker.player["rid"].asText()) : report.attacker.hasWon;
  const auto &left = isAttackerLeft ? report.attacker : report.defender,
             &right = isAttackerLeft ? report.defender : report.attacker;
  // The courses won by both sides add up to the courses decided: 1 and 0 make a single fight, 2
  // and 1 a fight of several, which shows a score instead of the health bars.
  const bool hasOneCourse = left.coursesWon + right.coursesWon <= 1;
  fillSide(row->child("left"), left, hasOneCourse);
  fillSide(row->child("right"), right, hasOneCourse);
  row->setText("age", isOwn ? ArenaTimes::describeAge(GameServerAgent::remoteTimestamp() - report.recordTime)
                            : TimeUtil::localDate("%Y-%m-%d %H:%M:%S", report.recordTime));
  // A row can serve either tab, so both parts are switched on every fill. The brilliant part is
  // filled even while hidden, which does no harm to an own report.
  row->child("own")->setVisible(isOwn);
  row->child("brilliant")->setVisible(!isOwn);
  if (isOwn) fillOwnResult(row->child("own"), report, left, right);
  row->setText("brilliant.likes", std::to_string(report.likes));
  row->child("brilliant.liked")->setVisible(report.isLiked);
  row->child("brilliant.btn_like")->setVisible(!report.isLiked);
  // The handlers copy the id because the report is only a reference into a list that may be
  // replaced before the tap.
  onTapOf(row->child("brilliant.btn_like"), [this, id = report.reportId] { _arenaSystem->requestGiveThumbsUp(id); });
  onTapOf(row->child("btn_replay"), [this, id = report.reportId, isOwn] {
    // Sets the flag that fillOwnResult() reads for the dot, so a replayed report has none when its
    // row is next filled.
    if (isOwn) _arenaSystem->setReportRedPointFlag(id);
    _arenaSystem->requestReport(id);
  });
}

void ArenaReportMediator::fillOwnResult(Node* part, const ArenaReportRecord& report, const ArenaReportRecord::Side& own,
                                        const ArenaReportRecord::Side& rival) {
  part->child("won")->setVisible(own.hasWon);
  part->child("lost")->setVisible(!own.hasWon);
  // A raise of -4 picks the text for a fall, and the sign is then dropped so that it reads as 4
  // places.
  const char* change = own.rankRaise > 0 ? "Arena_RankUp" : own.rankRaise < 0 ? "Arena_RankDown" : "Arena_RankKept";
  part->setText("change", Strings::get(change, {{"count", std::abs(own.rankRaise)}}));
  const Value& accounts = ConfigReader::getConfigValue(own.hasWon ? "Arean_Report_Win" : "Arean_Report_Lose");
  // Drawn anew on each fill, so the wording of a report can change when the list is reloaded.
  const Value& account = accounts[Random::shared().random(0, int(accounts.size()) - 1)];
  part->setText("account", Strings::get(account.text(), {{"name", rival.player["nickname"]}}));
  // The dot needs all three: places lost, the arena's beaten flag still set, and a replay not yet
  // watched.
  part->child("dot")->setVisible(own.rankRaise < 0 && _arenaSystem->getArena().isBeaten() &&
                                 !_arenaSystem->getReportRedPointFlag(report.reportId));
  // Rows are filled repeatedly, so the red point is created only the first time; afterwards
  // visibility alone decides.
  if (part->child("dot")->getChildren().empty()) part->child("dot")->addChild(RedPoint::createDefaultNode());
  // Revenge is offered only after a loss, once per report, and while a challenge is left. No
  // purchase dialog stands in between here.
  part->child("btn_revenge")->setVisible(!own.hasWon && !report.isRevenged && _arenaSystem->getChallengeTime() > 0);
  onTapOf(part->child("btn_revenge"), [this, id = report.reportId] { _arenaSystem->requestArenaRevenge(id); });
}

void ArenaReportMediator::fillSide(Node* part, const ArenaReportRecord::Side& side, bool hasOneCourse) {
  ArenaRivalCell::showHead(part->child("head"), side.player["headImg"].asText(), 0.65f);
  onTapOf(part->child("head"), [this, rid = side.player["rid"].asText()] { _arenaSystem->showPlayer(rid); });
  part->setText("name", side.player["nickname"].asText());
  part->setText("figures",
                Strings::get("Arena_Figures", {{"level", side.player["level"]},
                                               {"combat", FormatNumberToKMB(side.figures["combat"].asInt())}}));
  part->child("track")->setVisible(hasOneCourse && side.figures.has("hp"));
  // 250 of 1000 health gives 25 percent. A missing hpMax counts as 1, so the division has a
  // divisor even for sides without health figures, whose bar is hidden above.
  static_cast<Bar*>(part->child("track.bar"))
      ->setPercent(float(100 * side.figures["hp"].asNumber() / side.figures["hpMax"].asNumber(1)));
  part->setText("score",
                hasOneCourse ? "" : Strings::get("Arena_UI_MultipleBattleReportScore", {{"score", side.coursesWon}}));
}

void ArenaReportMediator::onClickBack() {
  // Has to come before the screen closes, and covers reports that were never replayed as well.
  _arenaSystem->markAllReportsSeen();
  closeOnce();
}
