#pragma once

#include "qel/gameplay/trade/recruit/view/prize/LimitRecruitHeroBaseWidget.h"

class Clip;
class ListView;

// Advice on the hero: a heroine's star skill, the equipment and the team that suit him. What he lacks is left out.
class LimitRecruitCharacterWidget : public LimitRecruitHeroBaseWidget {
 public:
  using LimitRecruitHeroBaseWidget::LimitRecruitHeroBaseWidget;
  void setupView(const Value& = {}) override;
  void updateView() override;

 private:
  // Each gives whether there is something to show.
  bool addStarSkill();
  bool addSoul(std::string_view equipId);
  bool addTeam();
  static void createDescPanel(ListView* list, const Ref<Node>& text);

  Clip* _clip = nullptr;
};
