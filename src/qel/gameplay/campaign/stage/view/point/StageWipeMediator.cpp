/*
 * Shows the wins of a sweep as a list and, if the player swept for a certain item, how much of it
 * they got. On entry the wins are stored, and the list then asks for its row count and fills its
 * rows from them. Closing the popup hands over to the level-up popup, since the experience from
 * the sweep may have raised the player's level.
 */
#include "qel/gameplay/campaign/stage/view/point/StageWipeMediator.h"

#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/utils/qelAudio.h"

void StageWipeMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Stage_Wipe_Title"));
  bindWidget<ThreeLevelMainButton>("main.btn_sure",
                                   {.text = Strings::get("Common_OK"), .onClick = whileAlive([this] { close(); })});
  qelAudio::play("Se_Click_Wipe_Done");
  // The list's functions read `_wipes` and `_isOnePoint`, so both are set before the list is
  // placed.
  _wipes = data["wipes"];
  _isOnePoint = data.has("point");
  LuaTableView::placeOn(child("main.list"), {.cellNumFunc = [this] { return _wipes.size(); },
                                             .cellTemplate = child("main.clone_row"),
                                             .fillCell = [this](Node* row, int index) { fillRow(row, index); },
                                             .gap = 6,
                                             .viewStyle = TableViewShowStyle::kOffWidthCell});
  // A missing or empty id means that the sweep had no target item.
  if (!data["wipeTarget"]["id"].text().empty()) showTarget(data["wipeTarget"]);
}

void StageWipeMediator::fillRow(Node* row, int index) {
  const Value& wipe = _wipes[index];
  // Wins of one point would all bear the same name, so they are numbered instead: index 0 becomes
  // 1. A point that isn't found gets a number too.
  const BaseStagePoint* point = _isOnePoint ? nullptr : _stageSystem->getPointById(wipe["pointId"].text());
  row->setText("txt_title", point ? point->getName() : Strings::get("Stage_Wipe_Row", {{"num", index + 1}}));
  row->setText("txt_exp", Strings::get("Stage_Exp") + " +" + wipe["playerExp"].asText());
  row->setText("txt_gold", "+" + wipe["goldReward"].asText());
  fillRewardRow(*this, row->child("items"), wipe["itemRewards"], TextAlign::kLeft);
}

void StageWipeMediator::showTarget(const Value& target) {
  if (const Ref<IconWidget> icon = IconFactory::createIcon(Value::map({{"id", target["id"]}}), {.width = 52}))
    child("main.target")->addChild(icon);
  setText("main.txt_target", Strings::get("Stage_Wipe_Got", {{"name", RewardSystem::getNameById(target["id"].text())},
                                                             {"got", target["getCount"]},
                                                             {"count", target["count"]}}));
}

void StageWipeMediator::close(const Value& data) {
  // Stops a second call during closing, which would ask for the level-up popup again.
  if (isClosing()) return;
  QelPopupViewMediator::close(data);
  _developSystem->popupPlayerLevelup();
}
