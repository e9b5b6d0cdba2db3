#include "qel/gameplay/social/chat/view/ChatShareEnterWidget.h"

#include "engine/widgets/Layouts.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/social/chat/ChatEvents.h"
#include "qel/gameplay/social/chat/controller/ChatShareSystem.h"

Ref<Node> ChatShareEnterWidget::createWidgetNode() { return Layouts::load("asset/ui/chat/share"); }

void ChatShareEnterWidget::userInject() {
  bindWidget<ThreeLevelViceButton>("btn_world",
                                   {.text = Strings::get("Chat_Tab2"), .onClick = _options.onWorldShareClicked});
  bindWidget<ThreeLevelViceButton>("btn_club",
                                   {.text = Strings::get("Chat_Tab3"), .onClick = _options.onClubShareClicked});
  mapEventListener(EVT_CHAT_SEND_MESSAGE_SUCC, &ChatShareEnterWidget::onShared);
  updateTimes();
}

void ChatShareEnterWidget::updateTimes(int messageType) {
  const bool isCounted = _options.showTimes && messageType == MessageType::kReport;
  for (const auto& [path, tab] : {std::pair{"txt_world", ChatTabType::kWorld}, {"txt_club", ChatTabType::kUnion}})
    setText(path, isCounted ? Strings::get("Chat_SharesLeft", {{"count", _shareSystem->getTimesLeft(tab)}}) : "");
}
