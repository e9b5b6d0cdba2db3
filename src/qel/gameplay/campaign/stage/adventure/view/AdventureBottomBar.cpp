/*
 * Runs the adventure's bottom bar: its buttons, red points and the display of the filling box.
 * userInject() loads the layout, wires the buttons and starts a timer that redraws the filling
 * once a second. refreshView() handles what changes with the current point, namely the challenge
 * button and the look of the box. The tap handlers check the stage again before they open a popup,
 * and show a tip if it can't be opened.
 */
#include "qel/gameplay/campaign/stage/adventure/view/AdventureBottomBar.h"

#include "engine/anim/Clip.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureStage.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureSystem.h"
#include "qel/gameplay/campaign/stage/adventure/view/AdventureLook.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

void AdventureBottomBar::userInject() {
  BaseWidget::userInject();
  // The layout has to be in place first, because everything below looks up its children.
  GameStyle::dressWithLayout(getView(), "asset/ui/adventure/bottom");
  wire("btn_back", &AdventureBottomBar::onClickBack);
  wire("btn_fast", &AdventureBottomBar::onClickFastReward);
  wire("btn_box", &AdventureBottomBar::onClickBox);
  wire("btn_call", &AdventureBottomBar::onClickCall);
  wire("btn_challenge", &AdventureBottomBar::onClickChallenge);
  // While the box isn't filling, a tap on this button brings nothing but a tip, so a free purchase
  // alone doesn't light the red point.
  RedPoint::addTo(child("btn_fast"), whileAlive([this] {
                    return _adventureSystem->getStage().isBoxFilling() &&
                           isFirstFree(TimeRecordType::kFastReward, "Adventure_FastRewardPrice");
                  }));
  RedPoint::addTo(child("btn_call"),
                  whileAlive([this] { return isFirstFree(TimeRecordType::kCallFriend, "Adventure_CallFriendPrice"); }));
  getView()->schedule(whileAlive([this](float) { showFilling(); }), 1);
}

// Gives a button the common tap behavior. The busy check runs at the time of the tap and comes
// first, so a blocked tap makes no sound either.
void AdventureBottomBar::wire(std::string_view path, void (AdventureBottomBar::*onClick)()) {
  ui::onTap(*this, child(path), [this, onClick] {
    if (_options.isBusy()) return;
    qelAudio::play("Se_Click_Open_2");
    (this->*onClick)();
  });
  child(path)->setSwallowTouches(true);
}

void AdventureBottomBar::setupClickEnvs() {
  setClickEnv(*this, "adventure.challenge_btn", child("btn_challenge"));
  setClickEnv(*this, "adventure.assault_btn", child("btn_call"));
  setClickEnv(*this, "adventure.box_btn", child("btn_box"));
  setClickEnv(*this, "adventure.back", child("btn_back"));
}

// With prices [0, 50, 100] this is true until the first recorded purchase. If the list starts with
// 50, it is false from the start.
bool AdventureBottomBar::isFirstFree(std::string_view recordId, std::string_view priceList) const {
  return _bagSystem->getBag()->getTimeRecordById(recordId) == 0 && ConfigReader::getConfigValue(priceList)[0] == 0;
}

void AdventureBottomBar::refreshView() {
  // Gray is a hint here; onClickChallenge() checks again and tells the player the reason.
  child("btn_challenge")->setGray(!_adventureSystem->getStage().getCurrentPoint().checkChallenge());
  addBoxAnim();
  showFilling();
}

void AdventureBottomBar::addBoxAnim() {
  const int quality = _adventureSystem->getStage().getCurrentPoint().getRewardQuality();
  // The exchange stores the new quality and returns the old one. If they are equal, the box stays
  // as it is, so a refresh doesn't interrupt its animation.
  if (std::exchange(_boxQuality, quality) == quality) return;
  const Ref<Clip> box = AdventureLook::createBox(quality);
  // showFilling() finds the box by this name.
  box->setName("box");
  child("btn_box.place")->removeAllChildren();
  child("btn_box.place")->addChild(box);
}

// The box wriggles once it can be opened.
void AdventureBottomBar::showFilling() {
  const AdventureStage& adventure = _adventureSystem->getStage();
  const int64_t filled = adventure.getFilledSeconds(), full = AdventureRules::getSecondsToFill();
  // With 7200 of 28800 seconds filled, for example, the bar stands at 25 percent.
  child<Bar>("filling.bar")->setPercent(100 * static_cast<float>(filled) / static_cast<float>(full));
  // The order of the cases matters: a box that isn't filling is called empty before its seconds
  // are compared. Between empty and full, the text gives the time filled so far, not the time
  // left.
  setText("filling.txt", !adventure.isBoxFilling() ? Strings::get("Adventure_BoxEmpty")
                         : filled >= full          ? Strings::get("Adventure_BoxFull")
                                                   : Countdown::describe(filled));
  child("btn_box.glow")->setVisible(adventure.canOpenBox());
  // The timer starts in userInject(), but the box is first added by refreshView(), so it may not
  // be there yet.
  if (Clip* box = getView()->child<Clip>("btn_box.place.box")) adventure.canOpenBox() ? box->play() : box->stopAt(1);
}

bool AdventureBottomBar::hasOutput() {
  if (!_adventureSystem->getStage().isBoxFilling()) dispatch(ShowTipEvent(Strings::get("50705")));
  return _adventureSystem->getStage().isBoxFilling();
}

void AdventureBottomBar::onClickBox() {
  if (hasOutput()) dispatch(PopupEvent("adventureBoxView"));
}

void AdventureBottomBar::onClickFastReward() {
  if (hasOutput()) dispatch(PopupEvent("adventureFastRewardView"));
}

void AdventureBottomBar::onClickCall() {
  dispatch(PopupEvent("adventureCallPeopleView", Ref<BaseStagePoint>(&_adventureSystem->getStage().getCurrentPoint())));
}

void AdventureBottomBar::onClickChallenge() {
  const StageLock lock = _adventureSystem->getStage().getCurrentPoint().checkChallenge();
  // A lock that converts to true means that the challenge is allowed; otherwise its tip holds the
  // reason.
  lock ? dispatch(PopupEvent("adventureStartView")) : dispatch(ShowTipEvent(lock.tip));
}
