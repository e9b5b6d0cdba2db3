#include "qel/gameplay/campaign/stage/view/elements/StagePointBoxMediator.h"

#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/gameplay/campaign/stage/controller/StageBoxes.h"
#include "qel/gameplay/campaign/stage/model/BaseStageMap.h"

void StagePointBoxMediator::setupView(const Value& data) {
  BaseRewardBoxMediator::setupView(data);
  if (const auto* map = data["map"].asObject<BaseStageMap>())
    showStarBox(*map, static_cast<size_t>(data["boxIndex"].asInt(1) - 1));
  else if (const auto* box = data["box"].asObject<StagePointBox>())
    showPointBox(*box, data["callback"]);
}

void StagePointBoxMediator::showStarBox(const BaseStageMap& map, size_t index) {
  const StarBox& box = map.getMapBoxData().at(index);
  _take = [this, mapId = map.getId(), stars = box.stars] { _boxes->requestOpenMapBox(mapId, stars); };
  show(map.getStarBoxRewards(index), box.boxState, Strings::get("Stage_Box_Stars", {{"num", box.stars}}));
}

void StagePointBoxMediator::showPointBox(const StagePointBox& box, const Value& callback) {
  const BaseStagePoint& point = *box.getOwner();
  _take = [this, &point, callback] {
    _boxes->requestOpenPointBox(point.getOwner()->getId(), point.getId(), false, {},
                                [callback] { callback.asFunction()({}); });
  };
  show(box.getRewards(), box.getBoxState(), Strings::get("Stage_Box_Pass", {{"name", point.getName()}}));
}

void StagePointBoxMediator::show(const Value& rewards, StageBoxState state, const std::string& condition) {
  addRewardIcons(rewards);
  setDescription(state == StageBoxState::kCanReceive ? Strings::get("Stage_Box_Ready") : condition);
  _sureBtn->setVisible(state == StageBoxState::kCannotReceive);
  _receiveBtn->setVisible(state == StageBoxState::kCanReceive);
  _hasReceivedImg->setVisible(state == StageBoxState::kHasReceived);
}

void StagePointBoxMediator::close(const Value& answer) {
  if (!isClosing() && isConfirmed(answer) && _receiveBtn->isVisible()) _take();
  BaseRewardBoxMediator::close(answer);
}
