#include "qel/gameplay/contests/clubArena/view/screens/ClubArenaReportMediator.h"

#include "engine/widgets/Widgets.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/arena/controller/ArenaTimes.h"
#include "qel/gameplay/contests/clubArena/ClubArenaEvents.h"
#include "qel/gameplay/contests/clubArena/controller/ClubArenaSystem.h"
#include "qel/gameplay/contests/clubArena/view/ClubArenaParts.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"

namespace {

void showReportRival(Node* row, const Value& rival) {
  row->child("head")->removeAllChildren();
  if (const Ref<IconWidget> head = IconFactory::createPlayerIcon(
          Value::map({{"id", rival["headImg"]}, {"frameId", rival["headFrame"]}, {"level", rival["level"]}})))
    row->child("head")->addChild(head);
  row->setText("txt_name", ClubArenaSystem::getNewNickName(rival["nickname"].text(), rival["rid"].text()));
  row->setText("txt_combat", Strings::get("Arena_Combat", {{"combat", rival["combat"]}}));
}

void showReportRank(Node* row, int64_t raise) {
  const char* words = raise > 0 ? "Arena_RankUp" : raise < 0 ? "Arena_RankDown" : "Arena_RankKept";
  row->setText("txt_change", Strings::get(words, {{"count", std::abs(raise)}}));
  row->child<Text>("txt_change")->setTextColor(Color::hex(raise > 0 ? 0x8cff8c : raise < 0 ? 0xff8c8c : 0xffffff));
}

}  // namespace

void ClubArenaReportMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Arena_Reports"));
  _reports = data["reports"];
  _table = LuaTableView::placeOn(child("main.list"), {.cellNumFunc = [this] { return _reports.size(); },
                                                      .cellTemplate = child("clone_row"),
                                                      .fillCell = bind(&ClubArenaReportMediator::fillRow),
                                                      .gap = 4});
  _table->reloadData();
  showEmptyNote(child("main.list"), _reports.empty() ? Strings::get("ClubArena_NoReports") : "");
  mapEventListener(EVT_CLUBARENA_BATTLE_REPORT_OUT_TIME, &ClubArenaReportMediator::onReportGone);
}

void ClubArenaReportMediator::fillRow(Node* row, int index) {
  const Value& report = _reports[index];
  const std::string id = report["reportId"].asText(), themeId = report["themeId"].asText();
  const bool hasAttacked = report["attackerInfo"]["rid"] == _developSystem->getPlayer()->getRid(),
             hasWon = report["isAttackerWin"].isOn() == hasAttacked;
  row->child("attack")->setVisible(hasAttacked);
  row->child("defence")->setVisible(!hasAttacked);
  row->child("won")->setVisible(hasWon);
  row->child("lost")->setVisible(!hasWon);
  row->child<Image>("crest")->setPicture(ConfigReader::getRecordById("ClubArenaTheme", themeId)["Icon"].text());
  showReportRival(row, report[hasAttacked ? "defenderInfo" : "attackerInfo"]);
  showReportRank(row, report[hasAttacked ? "attackerRankRaise" : "defenderRankRaise"].asInt());
  row->setText("txt_time",
               ArenaTimes::getReportTimeStr(GameServerAgent::remoteTimestamp() - report["recordTime"].asInt()));
  row->child("new")->setVisible(!_system->getReportRedPointFlag(id));
  ClubArenaParts::onTap(*this, row->child("btn_replay"), [=, this] {
    _system->setReportRedPointFlag(id);
    _system->requestGetArenaBattleData(themeId, id);
  });
}

void ClubArenaReportMediator::onReportGone() {
  _system->requestGetArenaReports({}, whileAlive([this](const Value& data) {
                                    _reports = data["reports"];
                                    _table->reloadData();
                                  }));
}
