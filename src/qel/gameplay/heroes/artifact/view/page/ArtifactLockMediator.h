#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class ArtifactSystem;
class ButtonWidget;

// A sealed artifact of either kind: the heroine's shadow, the conditions, and the button that breaks the seal.
class ArtifactLockMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void setUpView();
  void refreshView(const std::string& artifactId);
  void createAnim();

 private:
  void onClickUnlock();
  void breakSeal();

  Inject<ArtifactSystem> _artifactSystem{this};
  std::string _artifactId;
  ButtonWidget* _unlockButton = nullptr;
};
