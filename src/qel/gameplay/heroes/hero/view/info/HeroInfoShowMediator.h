#pragma once

#include "qel/gameplay/heroes/hero/view/info/HeroPagesMediator.h"

class HeroShowWidget;
class SkillSystem;
class SystemKeeper;
struct ShowSkillData;

// The screen that tells all about a hero, owned or not: role, skills, attributes, relations. Opened with {`heroId`,
// `showArrow`, `enterView`, `hideBtn`}, where `hideBtn` hides the button that leads to the hero screen.
class HeroInfoShowMediator : public HeroPagesMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  void showHero() override;

 private:
  void showSkills(const std::vector<ShowSkillData>& skills);
  void showAttributes();
  void showRelations();
  void onClickSkill(size_t index);
  void onClickRaise();
  void onClickAlbum();

  Inject<SkillSystem> _skillSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  HeroShowWidget* _heroShow = nullptr;
};
