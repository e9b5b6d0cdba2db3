/*
 * Fills the pause menu with its buttons and switches, and tells the opener how the player left it.
 * Both buttons end in `close`, which sends the one answer; `_isLeaving` decides which. The
 * switches take effect at once and don't wait for the menu to close.
 */
#include "qel/battle/view/BattlePauseMediator.h"

#include "engine/files/UserDefaults.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/view/practice/BattleConditionWidget.h"
#include "qel/utils/qelAudio.h"

void BattlePauseMediator::onRegister() {
  QelPopupViewMediator::onRegister();
  bindFrame(Strings::get("Battle_Paused"));
  bindWidget<TwoLevelMainButton>("main.btn_continue",
                                 {.text = Strings::get("Battle_Continue"), .onClick = whileAlive([this] { close(); })});
  bindWidget<TwoLevelViceButton>(
      "main.btn_leave", {.text = Strings::get("Battle_Leave"), .onClick = bind(&BattlePauseMediator::onClickLeave)});
  // The settings screen uses the same keys, so both screens show the same.
  child<CheckBox>("main.box_music")->setChangeHandler([](bool isOn) {
    // The switch says "on" while the audio call and the stored key say "off", so the value is
    // negated here and again when the switch is first set.
    qelAudio::setMusicOff(!isOn);
    UserDefaults::setFlag("MusicOffKey", !isOn);
  });
  child<CheckBox>("main.box_effects")->setChangeHandler([](bool isOn) {
    qelAudio::setEffectOff(!isOn);
    UserDefaults::setFlag("EffectOffKey", !isOn);
  });
  child<CheckBox>("main.box_music")->setSelected(!qelAudio::isMusicOff());
  child<CheckBox>("main.box_effects")->setSelected(!qelAudio::isEffectOff());
}

void BattlePauseMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  if (!data["showStar"].asFlag()) return;
  const Ref<Node> conditions = BattleConditionWidget::createWidgetNode();
  child("main.stars")->addChild(conditions);
  autoManageObject(make<BattleConditionWidget>(conditions.get(), data["conditions"]));
}

void BattlePauseMediator::onClickLeave() {
  // This has to be set before `close`, which reads it to choose the answer; otherwise the opener
  // would hear `onContinue`.
  _isLeaving = true;
  close();
}

void BattlePauseMediator::close(const Value& data) {
  // A second call during closing ends here, so the opener isn't answered twice.
  if (isClosing()) return;
  // This is a copy, since the answer may remove the scene together with this popup.
  const PopupDelegate opener = getPopupDelegate();
  QelPopupViewMediator::close(data);
  opener.tell(_isLeaving ? "onLeave" : "onContinue", data);
}
