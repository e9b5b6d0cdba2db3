#pragma once

#include <vector>

#include "qel/base/view/QelPopupViewMediator.h"

// Tells that a feature has opened, and then sends its picture to where the player finds it: {`systemData` (its
// record of "UnlockSystem"), `targetNode`, if it has a place on this screen, `more`: a list of others like it,
// `wereTold`: the player knows of them, and only sees where they go}.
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
