#pragma once

#include "qel/gameplay/trade/recruit/view/prize/LimitRecruitHeroBaseWidget.h"

class Clip;
class ListView;

// The page with advice on the hero: the star skill of a heroine, and the equipment and the team that go well with the
// hero. Parts without data are left out.
class LimitRecruitCharacterWidget : public LimitRecruitHeroBaseWidget {
 public:
  using LimitRecruitHeroBaseWidget::LimitRecruitHeroBaseWidget;
  void setupView(const Value& = {}) override;
  void updateView() override;

 private:
  // Each of these returns false if there is nothing to show.
  bool addStarSkill();
  bool addSoul(std::string_view equipId);
  bool addTeam();
  static void createDescPanel(ListView* list, const Ref<Node>& text);

  Clip* _clip = nullptr;
};
