/*
 * Fills the shared reward box with the contents of one configured reward and a text.
 */
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantDailyRewardMediator.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

void BeautyPageantDailyRewardMediator::setupView(const Value& data) {
  BaseRewardBoxMediator::setupView(Value::map({{"title", Strings::get("Flower101_NewUI10")}}));
  addRewardIcons(ConfigReader::getRecordById("Reward", data["rewardId"].asText())["Content"]);
  // Exactly one of the two is visible: the received mark or the confirm button.
  _hasReceivedImg->setVisible(data["hasGet"].isOn());
  _sureBtn->setVisible(!data["hasGet"].isOn());
  setDescription(data["tips"].text());
  _normalBoxInfo->setVisible(true);
}
