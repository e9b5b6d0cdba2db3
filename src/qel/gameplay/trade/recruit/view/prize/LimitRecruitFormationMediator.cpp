#include "qel/gameplay/trade/recruit/view/prize/LimitRecruitFormationMediator.h"

#include <algorithm>

#include "foundation/Format.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/recruit/events/PrizeRecruitActivity.h"
#include "qel/gameplay/trade/recruit/view/parts/RecruitLook.h"

void LimitRecruitFormationMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const auto* activity = data.asObject<PrizeRecruitActivity>();
  if (!activity) return close();
  const Value& team = activity->getRecommendData();
  bindFrame(Strings::get(team["name"].text()));
  std::vector<std::string_view> heroIds{activity->getHeroId()};
  for (const Value& id : team["hero"].items()) heroIds.push_back(id.text());
  std::ranges::stable_partition(
      heroIds, [](std::string_view id) { return RecruitLook::getHero(id)["Type"] == HeroType::kTank; });

  for (size_t i = 0; Node* place = getView()->child(StringFormat("main.field.place_{}", i + 1)); ++i) {
    place->setVisible(i < heroIds.size());
    if (!place->isVisible()) continue;
    const Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(RecruitLook::getModelId(heroIds[i]));
    figure->setAnchorPoint({0.5f, 0});
    place->child("figure")->addChild(figure);
    RecruitLook::showHeroName(place->child("name"), heroIds[i], 19);
  }
}
