#include "qel/gameplay/events/activity/view/ActivityBoxMediator.h"

#include "engine/nodes/RichText.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/config/ConfigReader.h"

void ActivityBoxMediator::setupView(const Value& data) {
  BaseRewardBoxMediator::setupView(data);
  addRewardIcons(ConfigReader::getDataByNameIdAndKey("Reward", data["rewardId"].asText(), "Content"));
  _sureBtn->setVisible(!data["hasGet"].isOn());
  _hasReceivedImg->setVisible(data["hasGet"].isOn());
  _normalBoxInfo->setVisible(data.has("tips"));
  if (!GameStyle::isMarkup(data["tips"].text())) return setDescription(data["tips"].text());
  GameStyle::autoWrapRichText(_normalBoxInfo, GameStyle::createRichText(data["tips"].text()));
}
