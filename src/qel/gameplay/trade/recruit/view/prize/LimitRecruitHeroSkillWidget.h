#pragma once

#include "qel/gameplay/trade/recruit/view/prize/LimitRecruitHeroBaseWidget.h"

class Clip;
class HeroProfiles;
class HeroSkillShowWidget;
class RoleFigure;

// The page on which the hero shows one of three skills again and again. While the player holds a skill's icon, a card
// explains the skill.
class LimitRecruitHeroSkillWidget : public LimitRecruitHeroBaseWidget {
 public:
  using LimitRecruitHeroBaseWidget::LimitRecruitHeroBaseWidget;
  // `cardPosition` is the place of the card that explains a skill, as [x, y], or `Value()` for the usual place.
  void setupView(const Value& cardPosition = {}) override;
  void updateView() override;
  void resumeAnim();
  void stopAnim();

 private:
  void setupStage();
  void setupSkills();
  void runSkill();
  void onTouchSkill(size_t slot, TouchEventType type);
  void markSlot(size_t slot);
  void showSkillInfoView(const std::string& skillId);
  void hideSkillInfoView();

  Inject<HeroProfiles> _heroProfiles{this};
  Clip* _stage = nullptr;
  RoleFigure* _figure = nullptr;
  HeroSkillShowWidget* _card = nullptr;
  Vec2 _cardPosition;
  std::string _skillIds[3];
  size_t _selected = 0;
};
