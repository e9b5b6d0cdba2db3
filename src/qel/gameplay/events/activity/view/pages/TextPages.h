#pragma once

#include "qel/gameplay/events/activity/view/pages/BaseActivityMediator.h"

class ButtonWidget;

// The page of an event that only announces something: poster, times, description, and a button to its `link`.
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

// The same for multiplied drops, with markup and a picture of its own.
class ResourceDoubleActivityMediator : public TextpanelActivityMediator {
 public:
  void setupView(const Setup& setup) override;

 protected:
  Ref<Node> createDescription() override;
};

// The same for an event with a screen or popup of its own: the button opens its `View` with {`activityId`}.
class PosterActivityMediator : public TextpanelActivityMediator {
 public:
  void setupView(const Setup& setup) override;

 protected:
  void onClickGo() override;
};
