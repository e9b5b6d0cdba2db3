#include "qel/gameplay/trade/recharge/view/popups/ValuedMemberPopups.h"

#include "engine/nodes/Image.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/trade/recharge/valuedMember/ValuedMemberSystem.h"
#include "qel/gameplay/trade/recharge/view/RechargeLook.h"

void ValuedMemberGiftMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  RechargeLook::onTap(
      *this, child("main.btn_close"), [this] { close(); }, "Se_Click_Close_1");
  _valued->loadPicture(_valued->getValuedMember().giftPicUrl,
                       whileAlive([this](const std::string& path) { child<Image>("main.picture")->setPicture(path); }));
  for (const Value::Entry& gift : ConfigReader::getConfigValue("VVIP_Gifts").entries()) {
    Node* row = child("main." + gift.key);
    fillRewardRow(*this, row->child("rewards"), RechargeLook::getContent(gift.value));
    RechargeLook::onTap(*this, row->child("btn"), [this, kind = gift.key] { _valued->requestGift(kind); });
  }
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &ValuedMemberGiftMediator::refresh);
  refresh();
}

void ValuedMemberGiftMediator::refresh() {
  const ValuedMember& member = _valued->getValuedMember();
  for (const std::string kind : {"regist", "cycle"}) {
    const bool isTaken =
        (kind == "cycle" ? member.cycleRewardStatus : member.registRewardStatus) == PrivilegeRewardStatus::kHasGot;
    Node* row = child("main." + kind);
    row->child("done")->setVisible(isTaken);
    row->child("btn")->setVisible(!isTaken);
    row->child("btn")->setGray(!_valued->canClaim(kind));
  }
}

void ValuedMemberServiceMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  RechargeLook::onTap(
      *this, child("main.btn_close"), [this] { close(); }, "Se_Click_Close_1");
  _valued->loadPicture(_valued->getValuedMember().servicePicUrl,
                       whileAlive([this](const std::string& path) { child<Image>("main.picture")->setPicture(path); }));
  RechargeLook::onTap(*this, child("main.btn"), [this] { dispatch(PopupEvent("bugFeedbackView")); });
}
