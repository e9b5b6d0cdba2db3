#pragma once

#include "qel/base/scene/BaseSceneMediator.h"

// The scene between battles. The home screen always lies at the bottom, and is made when it is first seen.
class MainSceneMediator : public BaseSceneMediator {
 public:
  void onRegister() override;
  // Opens the view that `data` names over the home screen, or the home screen itself if there is none. Dismissing that
  // view leads home, or to the screen that `data` describes as `wayBack`. On the home screen, a popup can open at once:
  // `popup` holds its `viewName` and its data.
  void enterWithData(const Value& data) override;
  // The home screen always stays at the bottom: switching to it drops all screens above it, and switching away from it
  // opens the new screen above it.
  void switchView(const Ref<Node>& view, const Value& data) override;
  void dismissView(Node* view, const Value& data) override;

 protected:
  std::string_view getMusicId() const override { return "Mus_Main_Scene"; }

 private:
  WeakRef<Node> _first;
  Value _wayBack;
};
