#pragma once

#include "engine/nodes/Image.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/controller/HeroPresents.h"
#include "qel/gameplay/campaign/stage/view/map/StageScreenPart.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

// The button with the face of the hero who joins next, at the upper right of the main maps.
class HeroPresentWidget : public StageScreenPart {
 public:
  using StageScreenPart::StageScreenPart;

  bool canShow() const { return getPresent() && _systemKeeper->canShow(getPresent()->getConfig()["unlock"]); }
  void updateView(bool isMainStage) {
    setVisible(isMainStage && canShow());
    if (!getPresent()) return;
    child<Image>("picture")->setPicture(getPresent()->getConfig()["enterPic"].text());
    setText("Text_str", Strings::get(getPresent()->getConfig()["Entranceicon"].text()));
  }

 protected:
  void userInject() override {
    StageScreenPart::userInject();
    GameStyle::setBtnClickEffect(getView(), whileAlive([this](Node*, TouchEventType) { onClickView(); }));
    RedPoint::addTo(getView(), whileAlive([this] { return _heroPresents->hasPresentRed(StageType::kMain); }));
  }

 private:
  const StageHeroPresent* getPresent() const { return _heroPresents->getStageHeroPresent(); }
  void onClickView() {
    const SystemKeeper::Unlock unlock = _systemKeeper->isUnlock(getPresent()->getConfig()["unlock"]);
    if (!unlock) return void(dispatch(ShowTipEvent(unlock.tip)));
    qelAudio::play("Se_Click_Common_1");
    dispatch(PopupEvent("StageHeroPresentView"));
  }

  Inject<HeroPresents> _heroPresents{this};
};
