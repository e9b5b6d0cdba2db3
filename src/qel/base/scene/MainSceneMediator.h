#pragma once

#include "qel/base/scene/BaseSceneMediator.h"

// The scene between battles. The home screen always lies at the bottom, and is made when it is first seen.
class MainSceneMediator : public BaseSceneMediator {
 public:
  void onRegister() override;
  // Leaving the first screen leads home, or to the screen that `wayBack` describes.
  void enterWithData(const Value& data) override;
  // To the home screen: drops all above it. Away from it: pushes.
  void switchView(const Ref<Node>& view, const Value& data) override;
  void dismissView(Node* view, const Value& data) override;

 protected:
  std::string_view getMusicId() const override { return "Mus_Main_Scene"; }

 private:
  WeakRef<Node> _first;
  Value _wayBack;
};
