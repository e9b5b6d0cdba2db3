#pragma once

#include "qel/gameplay/events/activity/view/pages/BaseActivityMediator.h"

class ButtonWidget;

// A page with poster, times, description and, if the event has a `link`, a button that leads there.
class TextpanelActivityMediator : public BaseActivityMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/activity/text_page.csb";
  void onRegister() override;
  void setupView(const Setup& setup) override;

 protected:
  virtual Ref<Node> createDescription();
  virtual void onClickGo();

  ButtonWidget* _goButton = nullptr;

 private:
  void showTimes();
};

// The page of an event that multiplies drops. Its description has markup, and it can have a picture.
class ResourceDoubleActivityMediator : public TextpanelActivityMediator {
 public:
  void setupView(const Setup& setup) override;

 protected:
  Ref<Node> createDescription() override;
};

// The page of an event with a screen or popup of its own. The button opens the event's `View` with {`activityId`}.
class PosterActivityMediator : public TextpanelActivityMediator {
 public:
  void setupView(const Setup& setup) override;

 protected:
  void onClickGo() override;
};
