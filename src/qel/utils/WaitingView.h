#pragma once

#include <optional>
#include <string>

#include "engine/stage/Scheduler.h"
#include "vosk/Injectable.h"

class Node;
class Panel;
class Text;

enum class WaitingStyle { kLoading = 1, kTipInfo, kLoadingAndTip };

struct WaitingData {
  // Milliseconds until the overlay can be seen, so that short waits don't flash. It blocks touches at once.
  std::optional<double> delay;
  // Called once, when the player taps the overlay.
  Callback<void()> onTouch;
  // The text of a tip; a code and its detail follow it on a line of their own.
  std::optional<std::string> tip, errCode, detail;
  // True if the tip appears without its animation.
  bool noAction = false;
};

// The overlay that lies above every scene while the game waits. One `hide` ends any number of calls of `show`. It shows
// itself as long as `WaitingManager` counts a wait; screens call it only for waits of their own.
class WaitingView : public Injectable {
 public:
  WaitingView();
  // A tip is shown only if there is `data`.
  void show(WaitingStyle style, const std::optional<WaitingData>& data = {});
  void hide();
  // True from `show` to `hide`, also while the overlay can't be seen yet.
  bool isVisible() const { return _inShow; }
  Node* getView() const { return _view.get(); }

 protected:
  void userInject() override;
  void onDispose() override;

 private:
  struct Widget {
    Ref<Node> node;
    Text* tip = nullptr;
  };
  void buildMask();
  void fitWindow();
  Widget& getWidget(WaitingStyle style);
  void reveal(WaitingStyle style, const std::optional<WaitingData>& data);
  static void showTip(Widget& widget, const WaitingData& data);
  void onWaitingChanged(const Event& event);

  Ref<Node> _view;
  Panel* _mask = nullptr;
  Widget _widgets[3];
  bool _inShow = false;
  Callback<void()> _touchCallback;
  DelayHandle _delayShowTask;
};
