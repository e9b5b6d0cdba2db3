/*
 * Fills a reward box with the icons of its configured reward, and shows either the button or the
 * received mark, depending on `hasGet`.
 */
#include "qel/gameplay/activity/view/ActivityBoxMediator.h"

#include "qel/base/config/ConfigReader.h"

void ActivityBoxMediator::setupView(const Value& data) {
  BaseRewardBoxMediator::setupView(data);
  addRewardIcons(ConfigReader::getDataByNameIdAndKey("Reward", data["rewardId"].asText(), "Content"));
  _sureBtn->setVisible(!data["hasGet"].isOn());
  _hasReceivedImg->setVisible(data["hasGet"].isOn());
  _normalBoxInfo->setVisible(data.has("tips"));
  setDescription(data["tips"].text());
}
