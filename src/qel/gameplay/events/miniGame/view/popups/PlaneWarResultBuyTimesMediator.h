#pragma once

#include <string_view>

#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/PopupNormalWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "vosk/PopupDelegate.h"

// The popup over a result that tells the player that no play is left and none can be bought. Its close button answers
// "onContinue", its OK "onLeave".
class PlaneWarResultBuyTimesMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override {
    QelPopupViewMediator::enterWithData(data);
    bindWidget<PopupNormalWidget>(
        "main.image_bg", {.title = Strings::get("MiniPlane_Ticket_Buy"), .onClose = [this] { answer("onContinue"); }});
    bindWidget<TwoLevelMainButton>("main.ok_btn",
                                   {.text = Strings::get("Common_OK"), .onClick = [this] { answer("onLeave"); }});
  }

 private:
  void answer(std::string_view name) {
    const PopupDelegate opener = getPopupDelegate();
    close();
    opener.tell(name);
  }
};
