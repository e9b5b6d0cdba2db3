#pragma once

#include "qel/gameplay/heroes/artifact/view/page/ArtifactPointPage.h"

class ArtifactPointWidget;

// The page of a special artifact. Once its experience is full, the player chooses one of the offered points, which
// rises. Holding a point shows what it gives. When the heroine is ready, the button leads her into the Hall of
// Companions.
class SorvanePointInfoMediator : public ArtifactPointPage {
 protected:
  void onTouchSlot(Node* slot, const BasisArtifactPoint* point, TouchEventType type) override;
  std::string getRaiseCaption() const override;
  void raisePoint() override { showUpView(); }
  void onExpFilled() override { showUpView(); }
  bool isHaremOffered() const override;
  void onArtifactHarem() override;

 private:
  void onSkillInfoClicked(Node* slot, const BasisArtifactPoint& point);
  void showUpView();
  void setChoosing(bool isChoosing);

  ArtifactPointWidget* _pointTip = nullptr;
  bool _isChoosing = false;
};
