#pragma once

#include <string>

#include "foundation/dunmar/Task.h"
#include "vosk/Injectable.h"

class Bar;
class Node;
class Text;

// What the player sees while the game loads: a picture, a running hero, a tip and the progress bar. A record of the
// table "Loading" says which picture, hero and tip.
class LoadingWidget : public Injectable {
 public:
  explicit LoadingWidget(Value record, std::string_view layout = "asset/ui/Loading.csb");
  ~LoadingWidget() override;

  Node* getView() const { return _view.get(); }
  virtual void setupView();
  virtual void onProgress(dunmar::Task* task, double progress);
  virtual void onError(dunmar::Task* /*task*/, const std::string& /*error*/, dunmar::ErrorLevel) {}
  virtual void onCompleted(dunmar::Task* /*task*/) { onProgress(nullptr, 1); }
  virtual void onAbort(dunmar::Task* /*task*/) {}

 protected:
  const Value& getRecord() const { return _record; }

 private:
  Value _record;
  Ref<Node> _view;
  Bar* _bar = nullptr;
  Text* _percent = nullptr;
};
