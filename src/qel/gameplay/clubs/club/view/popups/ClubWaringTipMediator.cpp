#include "qel/gameplay/clubs/club/view/popups/ClubWaringTipMediator.h"

#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"

void ClubWaringTipMediator::enterWithData(const Value& data) {
  _buttons = data;
  AlertMediator::enterWithData(Value::map({{"title", Strings::get("Club_Warning_Title")},
                                           {"content", data["richTextStr"]},
                                           {"sureBtn", Value::map({{"btnText", data["yellowBtnData"]["titleStr"]}})},
                                           {"cancelBtn", Value::map({{"btnText", data["blueBtnData"]["titleStr"]}})}}));
}

void ClubWaringTipMediator::close(const Value& data) {
  if (isClosing()) return;
  const Value button = _buttons[isConfirmed(data) ? "yellowBtnData" : "blueBtnData"];
  AlertMediator::close(data);
  button["callBack"].asFunction()({});
}
