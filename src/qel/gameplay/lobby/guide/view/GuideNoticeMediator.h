#pragma once

#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertMediator.h"

// A word from the guide, with nothing to decide: {`title`, `content`}.
class GuideNoticeMediator : public AlertMediator {
 public:
  void enterWithData(const Value& data) override {
    const Value ok = Value::map({{"btnText", Strings::get("Common_OK")}});
    AlertMediator::enterWithData(Value::map({{"title", data["title"]}, {"content", data["content"]}, {"sureBtn", ok}}));
  }
};
