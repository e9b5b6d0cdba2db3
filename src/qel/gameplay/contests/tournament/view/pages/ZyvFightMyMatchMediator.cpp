/*
 * Shows the player's record, a table with one row per round, and buttons for the team and for
 * taking all boxes. Events from the tournament reload the table and the record together through
 * reload, either from the top or at the same offset. Apart from that, showStatus runs each second
 * and updates the status line, the start time and _mayEmbattle, which onClickEmbattle reads when
 * the button is tapped.
 */
#include "qel/gameplay/contests/tournament/view/pages/ZyvFightMyMatchMediator.h"

#include "foundation/Format.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvFightFinishCell.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvParts.h"
#include "qel/gameplay/heroes/hero/HeroEvents.h"
#include "qel/utils/qelAudio.h"

void ZyvFightMyMatchMediator::setupView(const Value&) {
  bindWidget<OneLevelViceButton>(
      "btn_team", {.text = Strings::get("ZyvFight_Team"), .onClick = bind(&ZyvFightMyMatchMediator::onClickEmbattle)});
  bindWidget<OneLevelMainButton>(
      "btn_all", {.text = Strings::get("ZyvFight_TakeAll"), .onClick = bind(&ZyvFightMyMatchMediator::onClickOneKey)});
  child("btn_all")->setVisible(_system->describeSelf().getLevel() >=
                               ConfigReader::getConfigValue("ZYV_OneKeyCollection_Level").asInt(50));
  for (EventType type : {EVT_ZYVFIGHT_UPDATEMATCH_SUCC, EVT_ZYVFIGHT_TOURINFO_SUCC, EVT_HEROLEVELUP_SUCC,
                         EVT_ZYVFIGHT_REFRESH_ENEMY_SUC})
    mapEventListener(type, &ZyvFightMyMatchMediator::reloadFromTop);
  // A changed team or an opened box keeps the scroll offset, so the player stays at the row they
  // were looking at.
  mapEventListener(EVT_ZYVFIGHT_TEAMUP_SUCC, &ZyvFightMyMatchMediator::reloadInPlace);
  mapEventListener(EVT_ZYVFIGHT_GETREWARD_SUCC, &ZyvFightMyMatchMediator::onBoxOpened);

  showRecord();
  // The node for the list is chosen once, here. The verdict takes up room, so a finished run uses
  // the shorter list, and later reloads stay with the node chosen.
  const bool isOver = getHeat().getMyStatus() == kMyStatus::kGameOver;
  if (isOver) showVerdict();
  _list = LuaTableView::placeOn(
      child(isOver ? "short_list" : "list"),
      {.cellNumFunc = [this] { return static_cast<size_t>(getHeat().getRound() == 0 ? 1 : getHeat().getMyAllRound()); },
       .cellTemplate = child("clone_row"),
       .fillCell = [this](Node* row, int index) { fillRow(row, index); }});
  // The list bounces only with more than three rows. reload tests this again because the number of
  // rows can change.
  _list->setBounceEnabled(_list->getCellCount() > kRowsInSight);
  everySecond(bind(&ZyvFightMyMatchMediator::showStatus));
}

void ZyvFightMyMatchMediator::onRefreshCombat() {
  // The exchange clears the flag as it reads it, so one visit to the other screen leads to one
  // reload.
  if (std::exchange(_enterStrongView, false)) reloadFromTop();
}

void ZyvFightMyMatchMediator::reload(bool keepsOffset) {
  _list->reloadData(keepsOffset);
  _list->setBounceEnabled(_list->getCellCount() > kRowsInSight);
  showRecord();
}

void ZyvFightMyMatchMediator::showVerdict() {
  const int wins = getHeat().getWinCount(), losses = getHeat().getLoseCount();
  // More matches than the preliminaries have rounds means that the player got into the finals,
  // which has its own words. Rank 1 overrides both.
  const char* words = wins + losses > ZyvFight::kFristMatchMaxRound ? "ZYV_EndWord2" : "ZYV_EndWord1";
  child("verdict")->setVisible(true);
  ZyvParts::writeCentred(child("verdict.words"), getHeat().getRank() == 1 ? "ZYV_EndWord3" : words,
                         Value::map({{"win", wins}, {"lost", losses}}));
}

void ZyvFightMyMatchMediator::showRecord() {
  const ZyvFight& heat = getHeat();
  setText("record.txt_record", ZyvParts::describeRecord(heat.getWinCount(), heat.getLoseCount()));
  setText("record.txt_score", std::to_string(heat.getScore()));
  setText("record.txt_rank", heat.getRank() == -1 ? Strings::get("ZyvFight_Text8") : std::to_string(heat.getRank()));
  child("btn_all")->setGray(!_system->getClock().hasClaimableBox());
}

void ZyvFightMyMatchMediator::showStatus() {
  const int round = getHeat().getRound();
  // In the show round _mayEmbattle keeps its last value. isOver is true then, so the button is
  // grey and the lock note hidden in either case.
  if (round < ZyvFight::kShowRound) _mayEmbattle = _system->getCurRoundTimeStatus() <= kTimeStatus::kPreEmbattle;
  const bool isOver = round == ZyvFight::kShowRound || getHeat().getMyStatus() == kMyStatus::kGameOver;
  child("btn_team")->setGray(!_mayEmbattle || isOver);
  child("txt_locked")->setVisible(!_mayEmbattle && !isOver);
  // An empty status leaves the previous text standing, so the line does not go blank between
  // rounds.
  if (const std::string status = describeStatus(); !status.empty()) setText("txt_status", status);
  child("start")->setVisible(round == 0);
  if (round == 0) setText("start.txt_time", getStartTime());
}

// Returns "" between two rounds.
std::string ZyvFightMyMatchMediator::describeStatus() const {
  // The order of the tests matters: a player who is out gets that message in whatever phase the
  // heat is, and the round texts are reached only when no earlier case applies.
  const int round = getHeat().getRound(), time = _system->getCurRoundTimeStatus();
  if (getHeat().getMyStatus() == kMyStatus::kGameOver) return Strings::get("ZyvFight_Text18");
  if (getHeat().getStatus() == kZyvStatus::kApply) return Strings::get("ZYV_MainUI33", {{"time", getStartTime()}});
  if (round == ZyvFight::kShowRound) return Strings::get("ZyvFight_Text25");
  if (time == kTimeStatus::kApply || time == kTimeStatus::kEnd) return {};
  const bool isFighting = time == kTimeStatus::kFighting;
  if (round <= ZyvFight::kFristMatchMaxRound)
    return Strings::get(isFighting ? "ZyvFight_Text23" : "ZyvFight_Text22", {{"round", round}});
  return Strings::get(isFighting ? "ZyvFight_Text27" : "ZyvFight_Text26",
                      {{"round", ZyvFightSystem::getFinalRoundText(round)}});
}

std::string ZyvFightMyMatchMediator::getStartTime() const {
  // Both times are cut to whole minutes before they are added. With 73800 and 600 seconds this
  // gives 1230 + 10 = 1240 minutes, shown as "20:40".
  const int64_t minutes =
      TimeUtil::getSecByString(getHeat().getApplyEndTime()) / 60 + getHeat().getMatchStartTime() / 60;
  return StringFormat("{:02}:{:02}", minutes / 60, minutes % 60);
}

void ZyvFightMyMatchMediator::fillRow(Node* row, int index) {
  // The reference points into the map, so the assignment below stores the new widget there. A row
  // node that is filled again finds its widget and is not bound a second time. Rows count from 0
  // and rounds from 1.
  ZyvFightFinishCell*& cell = _cells[row];
  if (!cell) cell = bindWidget<ZyvFightFinishCell>(row, {});
  cell->setDelegate(this);
  cell->refreshView(index + 1);
}

void ZyvFightMyMatchMediator::onBoxOpened(const Event& event) {
  _developSystem->showRewards(event.getData()["rewards"]);
  reloadInPlace();
}

void ZyvFightMyMatchMediator::onClickEmbattle() {
  qelAudio::play("Se_Click_Open_1");
  // A player with fewer rounds than the heat has reached is not in the current one: with 5 own
  // rounds in round 6, the tap gives the tip and opens nothing.
  if (getHeat().getMyAllRound() < getHeat().getRound() || !_mayEmbattle)
    return ZyvParts::tell(*this, "ZyvFight_Text19");
  const int phase = getHeat().getStatus();
  if (phase == kZyvStatus::kApply || phase == kZyvStatus::kFrist)
    dispatch(ViewEvent(EVT_PUSH_VIEW, "ZyvFristEmbattleView"));
  if (phase == kZyvStatus::kFinal) dispatch(ViewEvent(EVT_PUSH_VIEW, "ZyvFinalEmbattleView"));
}

void ZyvFightMyMatchMediator::onClickOneKey() {
  qelAudio::play("Se_Click_Open_1");
  if (!_system->getClock().hasClaimableBox()) return ZyvParts::tell(*this, "ZyvFight_OneKey_Tips1");
  _system->requestOneKeyZyvFight();
}
