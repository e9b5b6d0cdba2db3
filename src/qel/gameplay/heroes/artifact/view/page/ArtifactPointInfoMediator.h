#pragma once

#include "qel/gameplay/heroes/artifact/view/page/ArtifactPointPage.h"

class ArtifactSoul;

// The page of a normal artifact. A tap picks the point that the next full bar raises, holding one opens its tip. It
// also has souls to light, and a stage's points can be reset.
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
  // Away from one that is at its top.
  void selectOpenPoint();
  void showSelected();
  void showSouls();
  void onSoulChanged();
  void onClickSoul(const ArtifactSoul& soul);
  void onClickReset();
};
