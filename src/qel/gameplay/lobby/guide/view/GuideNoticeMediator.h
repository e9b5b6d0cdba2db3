#pragma once

#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertMediator.h"

// Tells the player something during a guide. There is only an OK button. Opens with {`title`, `content`}.
class GuideNoticeMediator : public AlertMediator {
 public:
  void enterWithData(const Value& data) override {
    const Value ok = Value::map({{"btnText", Strings::get("Common_OK")}});
    AlertMediator::enterWithData(Value::map({{"title", data["title"]}, {"content", data["content"]}, {"sureBtn", ok}}));
  }
};
