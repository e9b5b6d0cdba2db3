/*
 * Asks the server for a reward when an event tells that a picture was shared, passing on the
 * event's `shareId`, and shows what the answer brings.
 */
#include "qel/gameplay/share/controller/ShareSystem.h"

#include "qel/assets/widgets/ShareBottomBar.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/share/service/ShareSevice.h"

void ShareSystem::userInject() { mapEventListener(EVT_PICTURE_SHARED, &ShareSystem::onPictureShared); }

void ShareSystem::onPictureShared(const Event& event) {
  const Value params = Value::map({{"shareId", event.getData()["shareId"]}});
  _shareSevice->requestGetShareReward(
      params, true, whileAlive([this](const Response& response) {
        const Value& rewards = response.data["rewards"];
        // A share may bring nothing, and then no empty popup should open.
        if (rewards.empty()) return;
        dispatch(ViewEvent(EVT_SHOW_POPUP, "getRewardView", {}, Value::map({{"rewards", rewards}})));
      }));
}
