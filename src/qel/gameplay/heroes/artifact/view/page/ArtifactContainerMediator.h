#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class ArtifactLockMediator;
class ArtifactPointPage;
class ArtifactSystem;

// Shows an artifact inside the list: the lock view while it is sealed, then the page of its points to light up. Each is
// made when it is first needed, and kept. The list's calls are handed on to the point page, if there is one yet.
class ArtifactContainerMediator : public QelAreaViewMediator {
 public:
  void adjustLayout(const LayoutFrame& frame) override { _frame = frame; }
  // Takes {`id`}, the artifact to begin with.
  void setUpView(const Value& data);
  void refreshView(const std::string& artifactId);
  // Shows or hides the container. If it is hidden during an animation, the request that would follow isn't sent.
  void setShown(bool isShown);
  // Animates how the view appears. Does nothing unless the artifact is sealed.
  void createAnim();

  void refreshViewByResChange();
  void refreshByUpArtifact();
  void refreshByRsetArtifact();
  void refreshByUpArtifactPoint(const std::string& artifactId, const std::string& pointId);

 protected:
  virtual Ref<Node> createPointView() = 0;

 private:
  bool isSealed() const;
  void refreshSelectView();
  void showLockView();
  void showPointView();

  Inject<ArtifactSystem> _artifactSystem{this};
  std::string _artifactId;
  LayoutFrame _frame;
  ArtifactLockMediator* _lockView = nullptr;
  ArtifactPointPage* _pointView = nullptr;
};

class ArtifactSorvaneMediator : public ArtifactContainerMediator {
 protected:
  Ref<Node> createPointView() override;
};

class ArtifactNormalMediator : public ArtifactContainerMediator {
 protected:
  Ref<Node> createPointView() override;
};
