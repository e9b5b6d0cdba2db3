#pragma once

#include "engine/Geometry.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/ChatRules.h"

class ChatShareSystem;

// The small panel that asks where to share: in the world or in the club.
class ChatShareEnterWidget : public BaseWidget {
 public:
  struct Options {
    bool showTimes = false;
    Callback<void()> onWorldShareClicked, onClubShareClicked;
  };
  // `node` comes from `createWidgetNode()`.
  ChatShareEnterWidget(Node* node, const Options& options) : BaseWidget(node), _options(options) {}
  static Ref<Node> createWidgetNode();

  // Shows how many shares are left today, if `showTimes` is set. After each share the widget calls it itself.
  void updateTimes(int messageType = MessageType::kReport);
  Size getContentSize() const { return getView()->getContentSize(); }

 protected:
  void userInject() override;

 private:
  void onShared() { updateTimes(); }

  Inject<ChatShareSystem> _shareSystem{this};
  Options _options;
};
