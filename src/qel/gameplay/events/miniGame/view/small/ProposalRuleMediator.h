#pragma once

#include "engine/nodes/Node.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/PopupNormalWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/QelPopupViewMediator.h"

// The popup with the rules of the bubble game. Takes a list of text keys.
class ProposalRuleMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& keys) override {
    QelPopupViewMediator::enterWithData(keys);
    bindWidget<PopupNormalWidget>("main.bg_node",
                                  {.title = Strings::get("MiniGame_Rules"), .onClose = [this] { close(); }});
    for (const Value& key : keys.items()) {
      const Ref<Node> paragraph = ui::copyOf(child("rule_text"));
      static_cast<Text&>(*paragraph).setString(Strings::get(key.text()));
      child<ListView>("main.listview")->pushItem(paragraph);
    }
  }
};
