/*
 * Fills the chest's popup after the base has set it up: the reward's icons, a text with the needed
 * liveness, and either the button or the received mark, depending on `hasGet`.
 */
#include "qel/gameplay/player/task/view/TaskBoxMediator.h"

#include "engine/nodes/Node.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

void TaskBoxMediator::setupView(const Value& data) {
  BaseRewardBoxMediator::setupView(data);
  addRewardIcons(ConfigReader::getDataByNameIdAndKey("Reward", data["rewardId"].asText(), "Content"));
  _sureBtn->setVisible(!data["hasGet"].isOn());
  _hasReceivedImg->setVisible(data["hasGet"].isOn());
  _normalBoxInfo->setVisible(true);
  setDescription(Strings::get(data["descId"].text(), {{"num", data["liveness"]}}));
}
