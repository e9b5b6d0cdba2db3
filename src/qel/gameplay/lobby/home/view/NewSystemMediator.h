#pragma once

#include <vector>

#include "qel/base/view/QelPopupViewMediator.h"

// Announces that a feature has opened, and then moves its picture to the button where the player finds it. Opens with
// {`systemData`: the feature's record of "UnlockSystem", `targetNode`: its button, if this screen has one, `more`: a
// list of further features in the same form, `wereTold`: true if the player has already read about them and only sees
// where they are}.
class NewSystemMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override { leave(); }
  void close(const Value& data = {}) override;

 private:
  struct Feature {
    Ref<Node> sign;
    WeakRef<Node> target;
  };
  void leave();
  void fly(Node& sign, const Node& target);

  std::vector<Feature> _features;
  bool _isLeaving = false;
};
