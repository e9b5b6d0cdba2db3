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
  // Blocks at once but is seen only after this many milliseconds, so that short waits don't flash.
  std::optional<double> delay;
  // Once, when the player taps the mask.
  Callback<void()> onTouch;
  // The text of a tip; a code and its detail follow it on a line of their own.
  std::optional<std::string> tip, errCode, detail;
  // Without the pop-in.
  bool noAction = false;
};

// The overlay above every scene while the game waits. One `hide` ends any number of shows. It follows
// the server road by itself: screens need it only for waits of their own.
class WaitingView : public Injectable {
 public:
  WaitingView();
  // Without data a tip stays hidden.
  void show(WaitingStyle style, const std::optional<WaitingData>& data = {});
  void hide();
  // From `show` on, also while nothing is seen yet.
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
