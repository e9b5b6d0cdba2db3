#pragma once

#include <algorithm>

#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/QelPopupViewMediator.h"

// The popup with the notice of a signpost. Its data is {`text`: the text key}.
class StageElementBoardMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override {
    QelPopupViewMediator::enterWithData(data);
    static constexpr ButtonHandler<StageElementBoardMediator> kBtnHandlers[] = {
        {"back_btn", &StageElementBoardMediator::onClickBack},
    };
    mapButtonHandlers(kBtnHandlers);
    setUpView(data["text"].text());
  }

 private:
  void setUpView(std::string_view textKey) {
    auto* scroll = child<ScrollView>("mainpanel.ScrollView");
    auto* notice = child<Text>("mainpanel.ScrollView.txt_notice");
    notice->setString(Strings::get(textKey));
    scroll->setInnerContainerSize({scroll->getWidth(), notice->getHeight()});
    notice->setPosition(5, scroll->getInnerContainerSize().height - notice->getHeight());
  }
  void onClickBack() { close(); }
};
