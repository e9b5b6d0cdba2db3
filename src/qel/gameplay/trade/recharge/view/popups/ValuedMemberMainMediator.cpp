#include "qel/gameplay/trade/recharge/view/popups/ValuedMemberMainMediator.h"

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "host/App.h"
#include "host/Device.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/trade/recharge/RechargeEvents.h"
#include "qel/gameplay/trade/recharge/valuedMember/ValuedMemberSystem.h"
#include "qel/gameplay/trade/recharge/view/RechargeLook.h"
#include "qel/utils/toast/ToastEvent.h"

void ValuedMemberMainMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  RechargeLook::onTap(
      *this, child("main.btn_close"), [this] { close(); }, "Se_Click_Close_1");
  RechargeLook::onTap(*this, child("main.btn_service"), [this] { dispatch(PopupEvent("ValuedMemberServiceView")); });
  RechargeLook::onTap(*this, child("main.btn_gift"), [this] { dispatch(PopupEvent("ValuedMemberGiftView")); });
  RechargeLook::onTap(*this, child("main.btn_copy"), [this] {
    dispatch(ShowTipEvent(Strings::get("VVIP_UI_22")));
    app::getDevice()->copyStringToClipboard(_valued->getValuedMember().content);
  });
  RedPoint::addTo(child("main.btn_gift"), whileAlive([this] { return _valued->hasRedPoint(); }));
  setText("main.txt_condition",
          Strings::get("VVIP_UI_20", {{"vip", ConfigReader::getConfigValue("VVIP_PreCondition")}}));
  setText("main.txt_contact", _valued->getValuedMember().content);
  mapEventListener(EVT_DOWNLOAD_MAIN_PIC_SUCC, &ValuedMemberMainMediator::onPictureStored);
  _valued->downloadPics();
  onPictureStored();
}

void ValuedMemberMainMediator::onRemove() {
  _valued->cleanPicInfo();
  QelPopupViewMediator::onRemove();
}

// The first picture that has loaded starts the carousel. Later ones join it.
void ValuedMemberMainMediator::onPictureStored() {
  _paths = _valued->getMainDownloadedPics();
  if (_current || _paths.empty()) return;
  child("main.loading")->setVisible(false);
  _current = addPicture(0);
  const auto seconds = static_cast<float>(ConfigReader::getConfigValue("VVIP_Time").asNumber() / 1000);
  getView()->schedule(whileAlive([this](float) { turnCarousel(); }), seconds);
}

Node* ValuedMemberMainMediator::addPicture(float x) {
  const Ref<Node> picture = ui::copyOf(child("clone_picture"), "picture");
  picture->child<Image>("image")->setPicture(_paths[_index]);
  picture->setPosition(x, 0);
  child("main.carousel")->addChild(picture);
  return picture.get();
}

void ValuedMemberMainMediator::turnCarousel() {
  if (_paths.size() < 2) return;
  _index = (_index + 1) % _paths.size();
  const float width = child("main.carousel")->getWidth();
  _current->runAction(act::sequence({act::moveBy(0.5f, {-width, 0}), act::removeSelf()}));
  _current = addPicture(width);
  _current->runAction(act::moveBy(0.5f, {-width, 0}));
}
