#pragma once

#include <optional>
#include <string_view>

#include "engine/nodes/Node.h"
#include "foundation/DisposableObject.h"

// Times in seconds. A `SimpleToast` rises for `duration` and then stays for `showTime` or longer; a `GamePlayToast`
// stays for `duration`. If a time is missing, the toast's class has its own.
struct ToastOptions {
  std::optional<float> duration, showTime;
};

// A message that floats over the screen for a moment. It places its view in a layer, shows it, and calls back when it
// is over.
class BaseToast : public DisposableObject {
 public:
  using EndCallback = Callback<void(BaseToast*)>;

  explicit BaseToast(const Ref<Node>& view) : _view(view) {}
  Node* getView() const { return _view.get(); }
  void setView(const Ref<Node>& view) { _view = view; }
  virtual std::string_view getGroupName() const { return {}; }

  // Puts the view into the layer, still hidden. Returns false if it can't be shown there.
  virtual bool setup(Node* layer, Size frame, const ToastOptions& options);
  // Shows the toast. Calls back once, when it ends or when its view leaves the stage earlier.
  virtual void startAnimation(EndCallback endCallback);
  // Ends the toast at once.
  void removeView();

 protected:
  void onDispose() override;
  void addToLayer(Node* layer, int zOrder);
  virtual Ref<Action> createMotion() = 0;

 private:
  Ref<Node> _view;
};

// A text that rises, stays until it can have been read, and fades.
class SimpleToast : public BaseToast {
 public:
  using BaseToast::BaseToast;
  std::string_view getGroupName() const override { return "simpletost"; }
  bool setup(Node* layer, Size frame, const ToastOptions& options) override;

 protected:
  Ref<Action> createMotion() override;

 private:
  float _duration = 0.2f, _showTime = 1;
};

// A panel that a feature has made: it drops in from the top, stays for a while and leaves again.
class GamePlayToast : public BaseToast {
 public:
  using BaseToast::BaseToast;
  std::string_view getGroupName() const override { return "gamePlayToast"; }
  bool setup(Node* layer, Size frame, const ToastOptions& options) override;

 protected:
  Ref<Action> createMotion() override;
  void placeAtTop(Node* layer);

 private:
  float _duration = 3;
};

// Like `GamePlayToast`, but it stays until somebody removes its view.
class DateBattleToast : public GamePlayToast {
 public:
  using GamePlayToast::GamePlayToast;
  bool setup(Node* layer, Size frame, const ToastOptions& options) override;

 protected:
  Ref<Action> createMotion() override;
};
