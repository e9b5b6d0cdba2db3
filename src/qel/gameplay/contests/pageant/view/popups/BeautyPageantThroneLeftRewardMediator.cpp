/*
 * Shows the player's name and a preview of the configured reward, and claims it from the server.
 * What is shown after claiming comes from the server's reply, not from the preview. Both ways out
 * play a sound, but only the claim button sends a request.
 */
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantThroneLeftRewardMediator.h"

#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/pageant/controller/BeautyPageantSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/utils/qelAudio.h"

void BeautyPageantThroneLeftRewardMediator::enterWithData(const Value& data) {
  using Self = BeautyPageantThroneLeftRewardMediator;
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Goddess_BeiMoBai_Title"), bind(&Self::onClickClose));
  setText("main.txt_name",
          Strings::get("Goddess_BeiMoBai_Name", {{"name", _developSystem->getPlayer()->getNickName()}}));
  const std::string rewardId = ConfigReader::getConfigValue("Goddess_BeRespect_Reward").asText();
  fillRewardRow(*this, child("main.rewards"), ConfigReader::getRecordById("Reward", rewardId)["Content"]);
  bindWidget<TwoLevelMainButton>("main.btn_claim",
                                 {.text = Strings::get("Goddess_Claim"), .onClick = bind(&Self::onClickClaim)});
}

void BeautyPageantThroneLeftRewardMediator::onClickClaim() {
  qelAudio::play("Se_Click_Open_2");
  _system->requestThroneReceive(whileAlive([this](const Value& data) {
    // An empty reward opens no reward view, but the popup still closes.
    if (data["reward"].size() > 0)
      dispatch(ViewEvent(EVT_SHOW_POPUP, "getRewardView", {}, Value::map({{"rewards", data["reward"]}})));
    // Closing waits for the reply and comes after the dispatch, which needs this popup as its
    // sender.
    close();
  }));
}

// Leaves without claiming.
void BeautyPageantThroneLeftRewardMediator::onClickClose() {
  qelAudio::play("Se_Click_Close_2");
  close();
}
