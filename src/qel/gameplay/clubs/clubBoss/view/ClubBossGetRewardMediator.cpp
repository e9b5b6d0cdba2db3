/*
 * Lists the rewards that the player can take at the club bosses and takes them all with one
 * button. `refresh` copies the list from the system into `_entries`, and the table reads that copy
 * when it draws its rows. After a successful request the system's state is already up to date, so
 * another `refresh` is enough to drop what was taken.
 */
#include "qel/gameplay/clubs/clubBoss/view/ClubBossGetRewardMediator.h"

#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "qel/utils/qelAudio.h"

void ClubBossGetRewardMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Club_Boss_UI30"), [this] {
    qelAudio::play("Se_Click_Close_2");
    close();
  });
  bindWidget<TwoLevelMainButton>("main.btn_take", {.text = Strings::get("ClubBoss_TakeAll"),
                                                   .onClick = bind(&ClubBossGetRewardMediator::onClickTakeAll)});
  showEmptyNote(child("main.empty"), Strings::get("ClubBoss_NoRewards"));
  // The callbacks read `_entries` at the time of the call, so new entries need just a
  // `reloadData`, not a new table.
  _table = LuaTableView::placeOn(child("main.list"),
                                 {.cellNumFunc = [this] { return _entries.size(); },
                                  .cellTemplate = Ref<Node>(child("clone_row")),
                                  .fillCell = [this](Node* row, int index) { fillRow(row, _entries[index]); },
                                  .gap = 6});
  // Needs the table, which it reloads, so it can't move further up.
  refresh();
  mapEventListener(EVT_RESET_DONE, &ClubBossGetRewardMediator::leaveWithTheWeek);
}

// Closes at the end of the week. Rewards that the player hasn't taken come by mail.
void ClubBossGetRewardMediator::leaveWithTheWeek(const Event& reset) {
  if (reset.getData().has(ResetId::kclubBossWeekReset)) close();
}

void ClubBossGetRewardMediator::refresh() {
  // The entries must be replaced before the reload, since the table takes both its row count and
  // its row indexes from them.
  _entries = _system->getAllReward();
  child("main.btn_take")->setVisible(!_entries.empty());
  child("main.list")->setVisible(!_entries.empty());
  child("main.empty")->setVisible(_entries.empty());
  _table->reloadData();
}

void ClubBossGetRewardMediator::fillRow(Node* row, const ClubBossRewardEntry& entry) {
  row->setText("txt_level", Strings::get("Club_Boss_UI46", {{"level", entry.level}}));
  // The name is still a text key and is looked up here. The two reward lines were already turned
  // into text by `getPointReward`.
  row->setText("txt_name", Strings::get(entry.enemyName));
  row->setText("txt_top", entry.rewardDesT);
  row->setText("txt_bottom", entry.rewardDesB);
  row->child("passed")->setVisible(entry.pass);
  ClubLook::showRewardIcons(*this, row->child("rewards"), entry.rewardId, 80);
  const Ref<Image> portrait = RoleFactory::createRolePic(entry.pointHead, RolePicType::kSmallPortrait);
  portrait->setAnchorPoint({0.5f, 0});
  ui::putInto(row->child("window.portrait"), portrait, 0.45f);
}

void ClubBossGetRewardMediator::onClickTakeAll() {
  qelAudio::play("Se_Click_Common_1");
  // The player may close the popup before the answer comes, so the callback is tied to its life.
  // The list is renewed first, and the rewards are shown if the answer has some.
  _system->requestOneKeyTakeReward(whileAlive([this](const Value& data) {
    refresh();
    if (data["reward"]) _developSystem->showRewards(data["reward"]);
  }));
}
