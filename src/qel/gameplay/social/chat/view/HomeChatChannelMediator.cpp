#include "qel/gameplay/social/chat/view/HomeChatChannelMediator.h"

#include "engine/widgets/Widgets.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/social/chat/ChatEvents.h"
#include "qel/rules/ChatRules.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr std::pair<int, const char*> kChannelBoxes[] = {
    {ChannelId::kWorld, "main.world"}, {ChannelId::kSystem, "main.system"}, {ChannelId::kUnion, "main.club"}};

}  // namespace

void HomeChatChannelMediator::enterWithData(const Value& rules) {
  QelPopupViewMediator::enterWithData(rules);
  bindFrame(Strings::get("Home_Chat_Choose_Channel_Title"), whileAlive([this] {
              qelAudio::play("Se_Click_Close_2");
              close();
            }));
  for (const auto& [channelId, path] : kChannelBoxes)
    child<CheckBox>(path)->setSelected(rules[std::to_string(channelId)].isOn());
  bindWidget<TwoLevelMainButton>("main.btn_confirm", {.text = Strings::get("Home_Chat_Choose_Channel_Confirm"),
                                                      .onClick = bind(&HomeChatChannelMediator::onClickConfirm)});
}

void HomeChatChannelMediator::onClickConfirm() {
  Value rules = Value::map();
  for (const auto& [channelId, path] : kChannelBoxes)
    rules.set(std::to_string(channelId), child<CheckBox>(path)->isSelected());
  dispatch(Event(EVT_CHAT_CHOOSE_CHAT_CHANNEL, rules));
  close();
}
