#include "qel/gameplay/challenges/tower/view/season/TowerAchievementMediator.h"

#include <algorithm>

#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/challenges/tower/TowerEvents.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"

void TowerAchievementMediator::enterWithData(const Value& data) {
  TowerScreen::enterWithData(data);
  mapEventListener(EVT_TOWER_GETACHIEVEMENTEWARD_SUCC, &TowerAchievementMediator::onClaimed);
  mapEventListener(EVT_TOWER_GETACHIEVEONEKEY_SUCC, &TowerAchievementMediator::onClaimed);
  bindTopInfo("TOWER_ACHIEVEMENT_TITLE");
  setText("main.txt_season", Strings::get("Tower_Season", {{"season", _towerSystem->getTowerModel()->getSeasonId()}}));
  ui::onTap(*this, child("main.box_img"), bind(&TowerAchievementMediator::onClickBox), "Se_Click_Box");
  readAchievements();
  _row = LuaTableView::placeOn(child("main.list"), {.cellNumFunc = [this] { return _records.size(); },
                                                    .cellTemplate = Ref<Node>(child("cell_panel")),
                                                    .fillCell = bind(&TowerAchievementMediator::fillCard),
                                                    .direction = ScrollDirection::kHorizontal});
  placeRow();
}

void TowerAchievementMediator::readAchievements() {
  const TowerModel& model = *_towerSystem->getTowerModel();
  _records = model.getAchievementList(model.getSeasonId());
  std::erase_if(_records, [](const TowerAchievement& record) {
    return record.getConfig()["StageType"] == TowerRules::kRestType;
  });
  child("main.box_img")->setVisible(!_towerSystem->getOldAchievementRewards().empty());
}

// The row stands in the middle if it fits. If it doesn't, it is scrolled until the current phase is the third from the
// left.
void TowerAchievementMediator::placeRow() {
  const float cell = child("cell_panel")->getWidth();
  const float spare = _row->getWidth() - cell * static_cast<float>(_records.size());
  if (spare >= 0) {
    _row->setPosition(_row->getPosition() + Vec2{spare / 2, 0});
    return _row->setTouchEnabled(false);
  }
  const auto current = static_cast<float>(Value(_towerSystem->getCurStage()->getIndex()).asInt());
  _row->setContentOffset({-std::clamp((current - 3) * cell, 0.f, -spare), 0});
}

void TowerAchievementMediator::fillCard(Node* cell, int index) {
  const TowerAchievement record = _records[static_cast<size_t>(index)];
  const Value& phase = record.getConfig();
  const int64_t count = record.getCompleteCount(), target = record.getTargetCount();
  const bool isTaken = record.getStatus() == TowerRewardState::kHasGot, hasReward = !record.getRewards().empty();
  cell->setText("title", Strings::get(phase["StageName"].text()));
  cell->setText("namelabel", Strings::get(phase["StageTitle"].text()));
  cell->child<Image>("medal")->setPicture(StringFormat("asset/ui/tower/medal{}.svg", index % 3 + 1));
  cell->child("maskimg")->setVisible(record.getStatus() == TowerRewardState::kNotFinish);
  cell->child("medal")->setGray(record.getStatus() == TowerRewardState::kNotFinish);
  cell->setText("content", Strings::get(phase["TargetDesc"].text(), {{"TargetCondition", target}}));
  cell->setText("process_panel.content", StringFormat("{}/{}", count, target));
  cell->child<Bar>("process_panel.bar")->setPercent(target > 0 ? 100.f * float(count) / float(target) : 0);
  cell->child("finish_panel")->setVisible(isTaken);
  cell->setText("finish_panel.text_date",
                Strings::get("Tower_AcievenmentDataTitle_Text1",
                             {{"date", TimeUtil::localDate("%Y.%m.%d ", record.getCompleteTime())}}));
  for (const char* name : {"bottompanel", "reward_panel"}) cell->child(name)->setVisible(!isTaken && hasReward);
  fillRewardRow(*this, cell->child("reward_panel"), record.getRewards());
  cell->child("btn_get")->setVisible(record.canClaim() && hasReward);
  ui::onTap(*this, cell->child("btn_get"),
            [this, record] { _towerSystem->requestAchievementReward(record.getSeasonId(), record.getId()); });
}

void TowerAchievementMediator::onClickBox() {
  Value seasons = Value::map();
  for (const auto& [season, records] : _towerSystem->getOldAchievementRewards())
    for (const TowerAchievement& record : records) seasons.edit(std::to_string(season)).add(record.getId());
  dispatch(PopupEvent("TowerAchieveOneKeyView", Value::map({{"rewardMap", seasons}})));
}

void TowerAchievementMediator::onClaimed(const Event& event) {
  readAchievements();
  _row->reloadData(true);
  _developSystem->showRewards(event.getData()["response"]["rewards"]);
}

// ---- Earlier seasons

void TowerAchieveOneKeyMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Tower_Old_Title"));
  for (const auto& [season, phaseIds] : data["rewardMap"].entries())
    for (const Value& phase : _towerSystem->getStageInfoBySeasonIndex(Value(season).asInt32()))
      if (std::ranges::count(phaseIds.items(), phase["Id"]) > 0) _phases.push_back(phase);
  LuaTableView::placeOn(child("main.list"), {.cellNumFunc = [this] { return _phases.size(); },
                                             .cellTemplate = Ref<Node>(child("clone_row")),
                                             .fillCell = bind(&TowerAchieveOneKeyMediator::fillRow),
                                             .gap = 6});
  bindWidget<TwoLevelMainButton>("main.btn_take", {.text = Strings::get("Tower_TakeAll"), .onClick = [this] {
                                                     _towerSystem->requestAllBeforeAchReward();
                                                     close();
                                                   }});
}

void TowerAchieveOneKeyMediator::fillRow(Node* row, int index) {
  const Value& phase = _phases[static_cast<size_t>(index)];
  const std::string_view id = phase["Id"].text();
  row->setText("txt_name", Strings::get(phase["StageTitle"].text()));
  row->setText("txt_phase", Strings::get("Tower_Old_Row", {{"season", id.substr(0, id.find('_'))},
                                                           {"name", Strings::get(phase["StageName"].text())}}));
  fillRewardRow(*this, row->child("rewards"),
                ConfigReader::getRecordById("Reward", phase["TargetReward"].text())["Content"], TextAlign::kRight);
}
