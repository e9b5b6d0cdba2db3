#pragma once

#include "qel/gameplay/trade/recruit/view/prize/LimitRecruitHeroBaseWidget.h"

class Clip;
class HeroProfiles;
class HeroSkillShowWidget;
class RoleFigure;

// The hero on a stage, showing the chosen one of three skills over and over. While a skill is held, a card tells of it.
class LimitRecruitHeroSkillWidget : public LimitRecruitHeroBaseWidget {
 public:
  using LimitRecruitHeroBaseWidget::LimitRecruitHeroBaseWidget;
  // [x, y] of that card, or nothing.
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
