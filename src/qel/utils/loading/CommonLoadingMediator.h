#pragma once

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/dunmar/Task.h"
#include "qel/base/view/QelAreaViewMediator.h"

// Carries out one task while it shows a picture and a progress bar: {`loadingTask`, `onCompleted`, `onFailed` (a
// function that gets the error)}.
class CommonLoadingMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void adjustLayout(const LayoutFrame& frame) override;
  void enterWithData(const Value& data) override;

 protected:
  void onDispose() override;

 private:
  void showProgress(double progress);

  Ref<Image> _background;
  Ref<Clip> _scenery, _bar;
  Ref<Text> _percent;
  Ref<dunmar::Task> _task;
  float _barScale = 1;
};
