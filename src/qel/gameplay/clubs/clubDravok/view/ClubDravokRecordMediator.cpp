/*
 * Builds one row for each pack that a day can bring, whether it is opened yet or not, and keeps
 * the rows in step with the system's record list. `fillRow` draws a single row, while `refresh`
 * updates what depends on the shared reopen count and on whether the rewards were taken. Both read
 * the system anew each time, so they must run after its data has changed. Reopening a pack and
 * taking all rewards therefore update the screen in their answer callbacks.
 */
#include "qel/gameplay/clubs/clubDravok/view/ClubDravokRecordMediator.h"

#include "engine/nodes/Actions.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/clubDravok/controller/ClubDravokSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "qel/rules/club/ClubDravokRules.h"

void ClubDravokRecordMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("ClubDravok_Records"));
  bindWidget<TwoLevelMainButton>("main.btn_take", {.text = Strings::get("ClubBoss_TakeAll"),
                                                   .onClick = bind(&ClubDravokRecordMediator::onClickTakeAll)});
  Node* rows = child("main.rows");
  const auto count = static_cast<int>(ClubDravokRules::getPacksADay());
  for (int number = 1; number <= count; ++number) {
    // The copy is named after its number, by which `reopen` finds it again as
    // "main.rows.<number>".
    const Ref<Node> row = ui::copyOf(child("clone_row"), std::to_string(number));
    // Splits the height into equal bands and centers a row in each, the first on top: with a
    // height of 600 and 3 packs, y is 500, 300 and 100.
    row->setPosition(rows->getWidth() / 2,
                     rows->getHeight() * (1 - (static_cast<float>(number) - 0.5f) / static_cast<float>(count)));
    row->setText("txt_number", std::to_string(number));
    ui::onTap(*this, row->child("pack.btn_reopen"), [this, number] { reopen(number); });
    rows->addChild(row);
    fillRow(row.get(), number);
  }
  // Has to follow the loop, since it grays the reopen buttons of the rows that exist by then.
  refresh();
  mapEventListener(EVT_RESET_DONE, &ClubDravokRecordMediator::leave);
}

void ClubDravokRecordMediator::refresh() {
  const int64_t left = _system->getLeaveDiamondReopenCount(), free = _system->getFreeReopenCount();
  // The order of the cases matters: a finished day hides the counts even if reopens are left, and
  // free reopens are only mentioned while any reopen is left.
  const char* key = _system->getManualFinish() ? "ClubDravok_Finished"
                    : left <= 0                ? "QuorlenText22"
                    : free > 0                 ? "ClubDravok_ReopensFree"
                                               : "ClubDravok_ReopensPaid";
  setText("main.txt_reopens",
          Strings::get(key, {{"left", left}, {"free", free}, {"cost", _system->getDiamondReopenCost()}}));
  child("main.btn_take")->setGray(!_system->canFinish());
  for (const Ref<Node>& row : child("main.rows")->getChildren()) row->child("pack.btn_reopen")->setGray(left <= 0);
}

void ClubDravokRecordMediator::fillRow(Node* row, int number) {
  // Numbers start at 1, so with 2 records rows 1 and 2 are open and row 3 shows "txt_closed". The
  // return below keeps the index within the list.
  const bool isOpen = number <= std::ssize(_system->getRecordList());
  row->child("pack")->setVisible(isOpen);
  row->child("txt_closed")->setVisible(!isOpen);
  if (!isOpen) return;
  // A copy, so that sorting the gems for display leaves the system's record in its own order.
  DravokPack pack = _system->getRecordList()[static_cast<size_t>(number - 1)];
  _system->sortQualityList(pack.gemsQualityList);
  for (size_t index = 0; index < pack.gemsQualityList.size(); ++index)
    row->child<Image>("pack.gem" + std::to_string(index + 1))->setPicture(GemPath(pack.gemsQualityList[index]));
  fillRewardRow(*this, row->child("pack.rewards"), ConfigReader::getRecordById("Reward", pack.rewardId)["Content"],
                TextAlign::kLeft);
}

// Reopens a pack, and then turns its row over: the other side shows the new content.
void ClubDravokRecordMediator::reopen(int number) {
  _system->reopenIfWanted([number] { return number; }, whileAlive([this, number](const Value&) {
                            Node* row = child("main.rows." + std::to_string(number));
                            // Ends a turn that is still running, so that two turns don't pull at
                            // the row's scale together.
                            row->stopAllActions();
                            // The content is swapped at 0.12 s, when the row is squeezed flat, so
                            // the change itself isn't seen. The row is back at full size after
                            // 0.24 s.
                            row->runAction(act::sequence({act::scaleTo(0.12f, 1, 0),
                                                          act::call(whileAlive([=, this] { fillRow(row, number); })),
                                                          act::scaleTo(0.12f, 1, 1)}));
                            refresh();
                          }));
}

void ClubDravokRecordMediator::onClickTakeAll() {
  // The gray button still takes taps, and the toast then tells which reason applies: already
  // finished, or packs left to open.
  if (!_system->canFinish())
    return ui::toast(*this, _system->getManualFinish() ? "ClubDravok_Finished" : "ClubDravok_OpenAllFirst");
  _system->requestFinish(whileAlive([this](const Value& answer) {
    refresh();
    _developSystem->showRewards(answer["rewards"]);
  }));
}
