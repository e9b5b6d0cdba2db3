#include "qel/gameplay/clubs/clubDuel/view/ClubDuelReportMediator.h"

#include <algorithm>

#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"
#include "qel/gameplay/clubs/clubDuel/controller/ClubDuelSystem.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"

namespace {

std::string describeMatchStart(int64_t time) {
  const DateTime date = TimeUtil::remoteDate(time);
  const auto twoDigits = [](int number) { return StringFormat("{:02}", number); };
  return Strings::get("ClubPk_UI18", {{"date", TimeUtil::remoteDate(Strings::get("Date_Day").c_str(), time)},
                                      {"year", date.year},
                                      {"month", date.month},
                                      {"day", date.day},
                                      {"wday", date.wday},
                                      {"hour", twoDigits(date.hour)},
                                      {"min", twoDigits(date.min)},
                                      {"sec", twoDigits(date.sec)}});
}

void setReportPicture(Node* row, std::string_view path, std::string_view word) {
  row->child<Image>(path)->setPicture(StringFormat("img_shetuanduijue_zhanbao_{}.png", word));
}

}  // namespace

void ClubDuelReportMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("ClubPk_Reports"));
  child("main.bg.btn_close")->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kBegan) close();
  }));
  _matchIds = _system->getBusiness()["CrossConfig"]["ClubRankPk"];
  _openingTime = GameServerAgent::remoteTimestamp();
  const ClubDuelMainData& current = _system->getClubDuel().getMainData();
  if (current.getStartTime() <= _openingTime && _openingTime <= current.getEndTime()) _runningId = current.getRoundId();
  LuaTableView* table = LuaTableView::placeOn(
      child("main.list"), {.cellNumFunc = [this] { return _matchIds.size(); },
                           .cellTemplate = Ref<Node>(child("clone_row")),
                           .fillCell = [this](Node* row, int index) { fillRow(row, _matchIds[index].asText()); },
                           .gap = 4});
  table->reloadData();
  RankSystem::runRankCellEnterAnim(table, 200, 0.3f);
  mapEventListener(EVT_RESET_DONE, &ClubDuelReportMediator::leave);
}

void ClubDuelReportMediator::fillRow(Node* row, const std::string& matchId) {
  const Value& match = ConfigReader::getRecordById("ClubRankPk", matchId);
  const bool isCurrent = matchId == _runningId;
  setReportPicture(row, "ground", isCurrent ? "di02" : "di");
  row->setText("txt_day", Strings::get(match["ShowDate"].text()));
  row->setText("txt_points", match["Score"].asText());
  row->setText("txt_title", Strings::get(match["Name"].text()));
  ClubLook::showRewardIcons(*this, row->child("rewards"), match["VictoryReward"].text(), 69);

  const ClubDuelReportRecord* record = _system->getClubDuel().getReportRecordById(matchId);
  if (!record) return;
  const bool isFinished = record->getEndTime() <= _openingTime && !record->getClubs().empty();
  auto* state = row->child<Text>("txt_state");
  state->setVisible(!isFinished);
  state->setTextColor(Color::hex(isCurrent ? 0xff7b11 : 0xffffff));
  state->setString(record->getStartTime() < _openingTime ? Strings::get("ClubPk_UI16")
                                                         : describeMatchStart(record->getStartTime()));
  GameStyle::arrangeWidgetsHorizontally({row->child("txt_day"), 4, state});
  row->child("no_result")->setVisible(!isFinished);
  row->child("result")->setVisible(isFinished);
  if (isFinished) showResult(row->child("result"), *record);
}

// Shows who has won a match and the scores, or both clubs if it was a draw. If one was dissolved, the other is alone in
// the record, and has won.
void ClubDuelReportMediator::showResult(Node* result, const ClubDuelReportRecord& record) {
  std::vector<ClubDuelReportRecord::Result> clubs;
  for (const auto& [id, club] : record.getClubs()) clubs.push_back(club);
  const auto isOwn = [this](const ClubDuelReportRecord::Result& club) {
    return club.clubId == _clubSystem->getClubId();
  };
  std::ranges::sort(clubs, std::greater(), [&](const auto& club) { return std::pair(club.score, isOwn(club)); });
  const bool isDraw = clubs.size() > 1 && clubs[0].score == clubs[1].score;
  const auto showLine = [&](const char* path, const ClubDuelReportRecord::Result& club) {
    GameStyle::textRunHorizontalScrollAction(
        result->child<Text>(path),
        Strings::get("Flower101_ServerMain01", {{"serverNum", club.serverId}, {"serverName", club.clubName}}));
  };
  showLine("first.txt", clubs[0]);
  result->child("second")->setVisible(isDraw);
  if (isDraw) showLine("second.txt", clubs[1]);
  result->child("txt_scores")->setVisible(!isDraw && clubs.size() > 1);
  result->setText("txt_scores", StringFormat("{} : {}", clubs.front().score, clubs.back().score));
  result->child("no_club")->setVisible(isDraw);
  ui::putInto(result->child("emblem"), isDraw ? Ref<Node>() : IconFactory::createClubIcon(clubs[0].clubIcon), 0.6f);
  setReportPicture(result, "state", isDraw ? "pingju" : "sheng");
  setReportPicture(result, "ground", isDraw ? "lv" : isOwn(clubs[0]) ? "lan" : "hong");
}
