#pragma once

#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/rules/miniGame/MiniGameRules.h"
#include "vosk/PopupDelegate.h"

// The pause popup of all games. Takes {`rewards`: what was gathered so far, `isFree`: true if leaving costs no play}.
// It answers "onLeave" if the player leaves the run, else "onContinue".
class MiniGamePauseMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override {
    QelPopupViewMediator::enterWithData(data);
    bindFrame(Strings::get("MiniGame_Pause"));
    const Value rewards = MiniGameRules::toRewardList(data["rewards"]);
    fillRewardRow(*this, child("main.rewards"), rewards);
    child("main.txt_gathered")->setVisible(!rewards.empty());
    child("main.sign")->setVisible(rewards.empty());
    setText("main.txt_note", Strings::get(data["isFree"].isOn() ? "MiniGame_PauseNote_Free" : "MiniGame_PauseNote"));
    bindWidget<TwoLevelViceButton>("main.leave_btn", {.text = Strings::get("MiniGame_Leave"), .onClick = [this] {
                                                        close(Value::map({{"leave", true}}));
                                                      }});
    bindWidget<TwoLevelMainButton>("main.continue_btn",
                                   {.text = Strings::get("MiniGame_Continue"), .onClick = [this] { close(); }});
  }

  void close(const Value& data = {}) override {
    if (isClosing()) return;
    const PopupDelegate opener = getPopupDelegate();
    QelPopupViewMediator::close(data);
    opener.tell(data["leave"].isOn() ? "onLeave" : "onContinue");
  }
};
