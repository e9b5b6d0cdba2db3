#pragma once

#include "qel/gameplay/heroes/artifact/view/page/ArtifactPointPage.h"

class ArtifactSoul;

// The page of a normal artifact. A tap picks the point that rises next, and holding a point opens a tip about it. The
// artifact also has souls to light, and the points of a stage can be reset.
class ArtifactPointInfoMediator : public ArtifactPointPage {
 public:
  void setUpView() override;
  void refreshView(const std::string& artifactId) override;
  void refreshByUpArtifact() override;
  void refreshByRsetArtifact() override;
  void refreshByUpArtifactPoint(const std::string& artifactId, const std::string& pointId) override;

 protected:
  void onTouchSlot(Node* slot, const BasisArtifactPoint* point, TouchEventType type) override;
  std::string getRaiseCaption() const override;
  void raisePoint() override;

 private:
  // Picks another point if none is picked yet, or the picked one is at its top while another isn't.
  void selectOpenPoint();
  void showSelected();
  void showSouls();
  void onSoulChanged();
  void onClickSoul(const ArtifactSoul& soul);
  void onClickReset();
};
