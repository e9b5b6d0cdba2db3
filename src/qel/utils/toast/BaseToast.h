#pragma once

#include <optional>
#include <string_view>

#include "engine/nodes/Node.h"
#include "foundation/DisposableObject.h"

// Seconds; what is missing is the kind's own.
struct ToastOptions {
  std::optional<float> duration, showTime;
};

// A message that floats over the screen for a moment: it places its view in a layer, shows it, and tells
// when it is over.
class BaseToast : public DisposableObject {
 public:
  using EndCallback = Callback<void(BaseToast*)>;

  explicit BaseToast(const Ref<Node>& view) : _view(view) {}
  Node* getView() const { return _view.get(); }
  void setView(const Ref<Node>& view) { _view = view; }
  virtual std::string_view getGroupName() const { return {}; }

  // False when it can't be shown in this layer.
  virtual bool setup(Node* layer, Size frame, const ToastOptions& options);
  // Calls back once, also when the view leaves the stage before its time.
  virtual void startAnimation(EndCallback endCallback);
  // Ends it now.
  void removeView();

 protected:
  void onDispose() override;
  void addToLayer(Node* layer, int zOrder);
  virtual Ref<Action> createMotion() = 0;

 private:
  Ref<Node> _view;
};

// One line that rises, stays a moment and fades.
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

// A panel of the feature's own that drops in from the top, stays and leaves.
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

// The same, but it stays until somebody removes it.
class DateBattleToast : public GamePlayToast {
 public:
  using GamePlayToast::GamePlayToast;
  bool setup(Node* layer, Size frame, const ToastOptions& options) override;

 protected:
  Ref<Action> createMotion() override;
};
