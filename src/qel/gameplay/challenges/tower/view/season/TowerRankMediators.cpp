#include "qel/gameplay/challenges/tower/view/season/TowerRankMediators.h"

#include <algorithm>

#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/gameplay/social/rank/model/ModeRankRecords.h"
#include "qel/utils/ShortNumber.h"
#include "vosk/Injector.h"

void TowerRankMediator::enterWithData(const Value& data) {
  TowerScreen::enterWithData(data);
  bindTopInfo("Tower_Ranks");
  TabBarData tabs{.onClickTab = onTab([this](int tab) { showPage(tab); })};
  int current = 1;
  for (const TowerStage* stage : _towerSystem->getTowerModel()->getSortStageList()) {
    tabs.btnDatas.push_back({.tabText = stage->getTitle()});
    if (stage == _towerSystem->getCurStage()) current = static_cast<int>(tabs.btnDatas.size());
  }
  // While the tower rests, the last tab of a phase is shown, since that phase has just ended.
  if (_towerSystem->getCurStage()->isRest()) current = static_cast<int>(tabs.btnDatas.size());
  tabs.btnDatas.push_back({.tabText = Strings::get("Tower_Rank_Today")});
  const int first = std::clamp(data["tabType"].asInt32(current), 1, static_cast<int>(tabs.btnDatas.size()));
  auto* bar = bindWidget<TabBtnWidget>("tabs");
  bar->initTabBtn(std::move(tabs));
  bar->selectTabByTag(first);
}

void TowerRankMediator::showPage(int tab) {
  const bool isPhase = tab <= std::ssize(_towerSystem->getTowerModel()->getSortStageList());
  const Ref<Node> view = getInjector()->createView(isPhase ? "TowerSeasonRankView" : "TowerScoreRankView");
  child("page")->removeAllChildren();
  view->setName("view");
  if (auto* page = dynamic_cast<TowerRankPage*>(addSubLayerTo(child("page"), view)))
    page->setupView(Value::map({{"tabType", tab}}));
}

// ---- What both pages do

void TowerRankPage::onRegister() {
  QelAreaViewMediator::onRegister();
  _board = bindWidget<RankListWidget>("main.board", {.ground = Ground::kDark});
}

void TowerRankPage::onDispose() {
  if (_list) _list->cleanUp();
  QelAreaViewMediator::onDispose();
}

void TowerRankPage::showBoard(RankBoard board, RankList* list) {
  if (_list) _list->cleanUp();
  _list = list;
  _isRequesting = false;
  board.pageSize = list->getRequestRankCountPerTime();
  board.requestPage = whileAlive([this](int64_t first, int64_t last, RankBoard::Deliver deliver) {
    if (std::exchange(_isRequesting, true) && first > 1) return;
    request(first, last, whileAlive([=, this] { deliverRows(first, last, deliver); }));
  });
  _board->show(std::move(board));
}

void TowerRankPage::deliverRows(int64_t first, int64_t last, const RankBoard::Deliver& deliver) {
  constexpr int kRowsInSight = 4;
  _isRequesting = false;
  const BaseRankRecord* own = _list->getSelfRecord();
  RankPage page{.own = own && own->getRank() > 0 ? describe(*own) : describeUnranked()};
  for (int64_t rank = first; rank <= last && _list->getRecordByRank(rank); ++rank)
    page.rows.push_back(describe(*_list->getRecordByRank(rank)));
  deliver(page);
  if (first > 1) return;
  child("main.more")->setVisible(_list->getRecordCount() > kRowsInSight);
  RankSystem::runRankCellEnterAnim(_board->getTable());
}

// ---- A phase

void TowerSeasonRankMediator::setupView(const Value& data) {
  const std::vector<TowerStage*> stages = _towerSystem->getTowerModel()->getSortStageList();
  _stage = stages.at(static_cast<size_t>(std::clamp<int64_t>(data["tabType"].asInt(1), 1, std::ssize(stages)) - 1));
  setText("main.txt_note", _stage->getDesc());
  child("main.subTabs")->setVisible(TowerViewConfig::getTowerStageConfig(_stage->getStageType()).showClub);
  const std::vector<Node*> buttons = {child("main.subTabs.personal"), child("main.subTabs.club")};
  auto* tabs = autoManageObject(make<TabController>(buttons, onTab([this](int tab) { showList(tab); })));
  tabs->refreshSelectBtn(buttons.back());
  showList(kClub);
}

const TowerViewConfig::RankLook& TowerSeasonRankMediator::getLook() const {
  return _subTab == kPersonal ? TowerViewConfig::KTowerSubRankConfig
                              : TowerViewConfig::getTowerStageConfig(_stage->getStageType()).rank;
}

void TowerSeasonRankMediator::showList(int subTab) {
  _subTab = subTab;
  RankBoard board{.nameHeading = Strings::get(getLook().nameText)};
  for (const TowerViewConfig::RankColumn& column : getLook().columns)
    board.columns.push_back(Strings::get(column.topText));
  if (_stage->getStartTime() > GameServerAgent::remoteTimestamp())
    board.emptyText = Strings::get("Tower_Rank_NotBegun");
  showBoard(std::move(board),
            &_towerSystem->getTowerModel()->getRankListByStageId(_stage->getStageId(), subTab == kPersonal));
}

void TowerSeasonRankMediator::request(int64_t first, int64_t last, Callback<void()> done) {
  if (_subTab == kPersonal) return _towerSystem->requestTowerSubLb(_stage->getStageId(), first, last, done);
  _towerSystem->requestTowerLb(_stage->getStageId(), first, last, done);
}

RankRow TowerSeasonRankMediator::describe(const BaseRankRecord& record) const {
  return describeRow(static_cast<const TowerStageRecord&>(record).getRow());
}

RankRow TowerSeasonRankMediator::describeRow(const Value& row) const {
  RankRow described = RankRow::fromServer(row);
  described.values.clear();
  for (const TowerViewConfig::RankColumn& column : getLook().columns) {
    const Value& field = row[column.field];
    described.values.push_back(field.isNumber() ? FormatNumberToKMB(field.asInt()) : field.asText());
  }
  return described;
}

RankRow TowerSeasonRankMediator::describeUnranked() const {
  const Player& player = *_developSystem->getPlayer();
  const ClubBasisInfo& club = *_clubSystem->getClubInfoOj();
  const bool isInClub = _clubSystem->getHasJoinClub();
  Value row = Value::map({{"rank", -1},
                          {"star", 0},
                          {"value", 0},
                          {"score", 0},
                          {"clubName", isInClub ? club.getName() : ""},
                          {"president", isInClub ? club.getProprieterName() : ""},
                          {"playerNum", isInClub ? club.getPlayerCount() : 0}});
  if (getLook().holdsClubs)
    return describeRow(row.set("name", isInClub ? club.getName() : Strings::get("Rank_Text3"))
                           .set("icon", isInClub ? club.getIcon() : ""));
  row.set("nickname", player.getNickName()).set("rid", player.getRid()).set("level", player.getLevel());
  return describeRow(row.set("headImg", player.getHeadId()).set("headFrame", player.getHeadFrame()));
}

// ---- Today's score

void TowerScoreRankMediator::setupView(const Value&) {
  setText("main.txt_note", Strings::get("Tower_Rank_TodayNote"));
  showBoard({.columns = {Strings::get("Tower_Rank_Floor"), Strings::get("Tower_Score")}},
            _rankSystem->getRankModel()->getRankListByType(RankType::kTower));
}

void TowerScoreRankMediator::request(int64_t first, int64_t last, Callback<void()> done) {
  _rankSystem->requestRankData(RankType::kTower, first, last, std::move(done));
}

RankRow TowerScoreRankMediator::describe(const BaseRankRecord& record) const {
  const auto& row = static_cast<const TowerScoreRecord&>(record);
  return {.rank = row.getRank(),
          .name = row.getNickName(),
          .detail = row.getUnionName().empty() ? Strings::get("Rank_Text3") : row.getUnionName(),
          .rid = row.getRid(),
          .head = Value::map({{"id", row.getHeadId()}, {"frameId", row.getHeadFrameId()}}),
          .values = {std::to_string(row.getFloor()), FormatNumberToKMB(row.getScore())}};
}
