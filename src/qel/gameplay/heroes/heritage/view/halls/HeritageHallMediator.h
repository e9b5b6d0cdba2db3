#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class GuideSystem;
class HeritageHall;
class HeritageRole;
class HeritageSlot;
class HeritageSystem;

// The screen of one heritage hall. Its first five slots are pedestals; below them stand its skill, its value, and the
// attributes that the heroes in its slots give. Opened with {`hallId`}.
class HeritageHallMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void resumeWithData(const Value& data) override;

 private:
  struct Position {
    Node* node;
    HeritageRole* role;
    // Null if the hall has fewer slots than the screen has pedestals.
    const HeritageSlot* slot;
  };

  void addPosition(Node* place, const HeritageSlot* slot);
  void refreshPosition(const Position& position);
  void refreshNewOpenMarks();
  void setupSkillArea();
  void refreshSkillArea();
  void showSkillLight();
  void setupAttrArea();
  void refreshAttrArea();
  void runEnterAnim();
  void checkSkillGuide();

  void onSlotChanged(const Event& event);
  void refreshBottom();
  void onClickSlot(const HeritageSlot& slot);
  void onClickSkill();

  Inject<HeritageSystem> _heritageSystem{this};
  Inject<GuideSystem> _guideSystem{this};
  const HeritageHall* _hall = nullptr;
  std::vector<Position> _positions;
  Ref<Node> _skillIcon;
  bool _hasSkillLight = false;
};
