#include "qel/gameplay/trade/recruit/view/prize/LimitRecruitHeroMediator.h"

#include "qel/assets/widgets/TabController.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/trade/recruit/view/prize/LimitRecruitCharacterWidget.h"
#include "qel/gameplay/trade/recruit/view/prize/LimitRecruitHeroSkillWidget.h"

void LimitRecruitHeroMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const Ref<PrizeRecruitActivity> activity(
      _activitySystem->getActivityById<PrizeRecruitActivity>(data["activityId"].text()));
  if (!activity) return close();
  bindFrame(Strings::get("PrizeRecruit_Hero"));
  _info = bindWidget<LimitRecruitHeroInfoWidget>("main.pages.info", {activity});
  _skills = bindWidget<LimitRecruitHeroSkillWidget>("main.pages.skills", {activity});
  _character = bindWidget<LimitRecruitCharacterWidget>("main.pages.character", {activity});
  _info->setupView();
  _skills->setupView(Value::list({264, 200}));
  _character->setupView();

  const std::vector<Node*> tabs{child("main.tab_1"), child("main.tab_2"), child("main.tab_3")};
  setTabText(tabs[0], Strings::get("PrizeRecruit_Profile"));
  setTabText(tabs[1], Strings::get("PrizeRecruit_Skills"));
  setTabText(tabs[2], Strings::get("PrizeRecruit_Advice"));
  autoManageObject(make<TabController>(tabs, onTab(bind(&LimitRecruitHeroMediator::showPage))))->selectTabByTag(1);
}

void LimitRecruitHeroMediator::showPage(int tab) {
  _info->setVisible(tab == 1);
  _character->setVisible(tab == 3);
  if (tab == 3) _character->updateView();
  if (tab != 2) return _skills->stopAnim();
  _skills->resumeAnim();
  _skills->updateView();
}
