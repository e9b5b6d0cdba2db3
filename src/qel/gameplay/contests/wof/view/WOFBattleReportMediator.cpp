#include "qel/gameplay/contests/wof/view/WOFBattleReportMediator.h"

#include <vector>

#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/wof/view/WOFTexts.h"
#include "qel/gameplay/contests/wof/view/component/team/WOFTeamIconWidget.h"
#include "qel/utils/ShownDate.h"

void WOFBattleReportMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("WOF_Reports"),
                                             .onBack = [this] { dismiss(); },
                                             .currencyBarStyle = CurrencyBarStyle::kWOF});
  const std::vector<WOFReport> reports = _wOFSystem->getCurrentWOFGame().getReportList();
  LuaTableView::placeOn(
      child("list"),
      {.cellNumFunc = [count = reports.size()] { return count; },
       .cellTemplate = child("cell"),
       .fillCell = [this, reports](Node* row, int i) { fillRow(row, reports[static_cast<size_t>(i)]); }});
  if (reports.empty()) showEmptyNote(child("list"), Strings::get("WOF_Reports_None"), Ground::kDark);
}

void WOFBattleReportMediator::fillRow(Node* row, const WOFReport& report) {
  row->setText("txt_time", describeDateAndTime(report.time));
  row->setText("txt_pos", WOFGetFormatTextByLogicExt(report.pos));
  WOFTeamIconWidget(row->child("own")).showLead(report.own);
  WOFTeamIconWidget(row->child("rival")).showLead(report.rival);
  row->child("txt_won")->setVisible(report.hasWon);
  row->child("txt_lost")->setVisible(!report.hasWon);
  row->setText("txt_hp", Strings::get("WOF_HpLost", {{"hp", report.hpLost}}));
  fillRewardRow(*this, row->child("rewards"), report.rewards);
  ui::onTap(*this, row->child("btn_replay"), [this, id = report.id] { _wOFSystem->requestBattleReplay(id); });
}
