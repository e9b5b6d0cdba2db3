#pragma once

#include "vosk/Mediator.h"

// A reusable part of a screen on a node of its layout. Mediators and other widgets make it with
// `bindWidget<W>("main.bg", {...})` and dispose it with themselves. Each widget names what it takes in its `Options`.
// Some can also make their node, by a static `createWidgetNode()`.
class BaseWidget : public ViewPart {
 public:
  struct Options {};

  explicit BaseWidget(Node* node, const Options& = {}) { setView(node); }

  // Returns the screen's mediator, or null until the widget is bound.
  Mediator* getMediator() const override { return _mediator.get(); }
  void setMediator(Mediator* mediator) { _mediator = WeakRef<Mediator>(mediator); }

  virtual void setupView(const Value&) {}
  virtual void refreshView() {}
  void setVisible(bool visible) { getView()->setVisible(visible); }

 private:
  WeakRef<Mediator> _mediator;
};
