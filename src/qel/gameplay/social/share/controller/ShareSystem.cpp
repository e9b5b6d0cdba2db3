/*
 * Listens for shared pictures from injection on and asks the server for the reward of the
 * picture's `shareId`. When the request succeeds, the rewards in the answer are shown.
 */
#include "qel/gameplay/social/share/controller/ShareSystem.h"

#include "qel/assets/widgets/ShareBottomBar.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/social/share/service/ShareSevice.h"

void ShareSystem::userInject() { mapEventListener(EVT_PICTURE_SHARED, &ShareSystem::onPictureShared); }

void ShareSystem::onPictureShared(const Event& event) {
  const Value params = Value::map({{"shareId", event.getData()["shareId"]}});
  _shareSevice->requestGetShareReward(
      params, true, onSuccess([this](const Value& data) { _developSystem->showRewards(data["rewards"]); }));
}
