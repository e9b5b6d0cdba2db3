#include "qel/gameplay/contests/wof/view/map/WOFLineView.h"

#include <cmath>
#include <numbers>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "qel/gameplay/contests/wof/WOFConfig.h"
#include "qel/gameplay/contests/wof/view/WOFTexts.h"

WOFLineView::WOFLineView(WOFCell source, WOFCell target, const WOFMapContext& context, bool showsTarget) {
  setCascade(true);
  const Vec2 end = context.getPixelByLogic(target);
  if (source != target) addArrows(context.getPixelByLogic(source), end);
  const auto flag = make<Image>("img_DDT_60.png");
  flag->setPosition(end + Vec2{flag->getWidth(), flag->getHeight()} * 0.5f);
  flag->setScale(1.5f);
  addChild(flag);
  if (!showsTarget) return;
  const Ref<Node> label = Layouts::load("asset/ui/WOFLogicPos.csb");
  label->setText("main.under.position_text", WOFGetFormatTextByLogicExt(target));
  label->setPosition(end + WOFConfig::LineViewTargetPosOff);
  addChild(label);
}

void WOFLineView::addArrows(Vec2 from, Vec2 to) {
  const Vec2 way = to - from;
  const int steps = static_cast<int>(std::ceil(std::hypot(way.x, way.y) / WOFConfig::ArmyLineStep));
  for (int i = 0; i <= steps; ++i) {
    const auto arrow = make<Image>(i == steps ? "img_DDT_17.png" : "img_DDT_18.png");
    arrow->setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
    arrow->setScale(1.5f);
    arrow->setPosition(from + way * ((i - 0.5f) / steps));
    addChild(arrow);
  }
}

void WOFLineView::runBlinkEffect() {
  runAction(act::repeatForever(
      act::sequence({act::fadeIn(WOFConfig::LineViewBlinkTime), act::fadeOut(WOFConfig::LineViewBlinkTime)})));
}
