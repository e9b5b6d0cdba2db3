#include "qel/gameplay/contests/wof/view/map/WOFTaskViews.h"

#include <cmath>

#include "engine/Geometry.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/contests/wof/WOFConfig.h"
#include "qel/gameplay/contests/wof/model/WOFFighter.h"
#include "qel/gameplay/contests/wof/view/WOFTexts.h"
#include "qel/rules/wof/WOFKinds.h"

WOFArmyView::WOFArmyView(Ref<WOFScheduleTask> task, const WOFTeam& team, const WOFMapContext& context,
                         Callback<void(int)> onTouchArmyView)
    : _task(std::move(task)), _map(context.model) {
  setName("army_" + std::to_string(team.getIndex()));
  const Ref<Node> banner = Layouts::load("asset/ui/WOFArmy.csb");
  addChild(banner);
  if (const WOFFighter* captain = team.getCaptain())
    banner->child<Image>("img_head")
        ->setPicture(RoleFactory::createRolePicPath(captain->getHero()->getModelId(), RolePicType::kHead));
  banner->child("timer")->setPosition(WOFConfig::ArmyViewTimerOff);
  WOFStartCountdown(banner->child<Text>("timer.txt_time"), _task->getEndTime());
  banner->child("img_banner")
      ->addTouchEventListener([onTouchArmyView, index = team.getIndex()](Node*, TouchEventType type) {
        if (type == TouchEventType::kEnded) onTouchArmyView(index);
      });
  setUpdating(true);
  WOFArmyView::update(0);
}

void WOFArmyView::update(float) {
  const Vec2 pixel = _map->getMapInf().toPixel(_task->getSubPoint(GameServerAgent::remoteTimeMillis()));
  setPosition(std::round(pixel.x), std::round(pixel.y));
}

WOFGridSliderView::WOFGridSliderView(const Ref<WOFScheduleTask>& task, const WOFMapContext& context) {
  addChild(Layouts::load(task->getType() == WOFScheduleTaskType::kGiveUpGrid ? "asset/ui/WOFGridSlider.csb"
                                                                             : "asset/ui/WOFGridSlider2.csb"));
  setPosition(context.getPixelByLogic(task->getPos()) + WOFConfig::GiveUpGridSliderOff);
  setScale(WOFConfig::GiveUpGridSliderScale);
  WOFStartCountdown(child<Text>("slider.main.txt_time"), task->getEndTime());
  WOFRunEverySecond(this, [task, bar = child<Bar>("slider.main.bar")] {
    bar->setPercent(100 * task->getTimeFactor(GameServerAgent::remoteTimeMillis()));
    return true;
  });
}
