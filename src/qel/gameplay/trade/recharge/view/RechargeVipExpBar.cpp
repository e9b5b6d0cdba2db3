#include "qel/gameplay/trade/recharge/view/RechargeVipExpBar.h"

#include "engine/widgets/Widgets.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/trade/recharge/controller/RechargeAndVipSystem.h"
#include "qel/gameplay/trade/recharge/view/RechargeLook.h"

RechargeVipExpBar::RechargeVipExpBar(Node* node, const Options&) : BaseWidget(node) {
  RechargeLook::onTap(*this, child("btn_rules"), [this] { dispatch(PopupEvent("rechargeRuleView", Value::map())); });
}

void RechargeVipExpBar::update(int level, int64_t rechargedDiamonds) {
  const bool isTop = level >= RechargeAndVipSystem::getMaxVipLevel();
  const int64_t need = RechargeAndVipSystem::getVipNeedDiamond(isTop ? level : level + 1);
  setText("txt_level", Strings::get("VIP_UI2", {{"level", level}}));
  setText("txt_next",
          Strings::get(isTop ? "VIP_Top" : "VIP_Next", {{"num", need - rechargedDiamonds}, {"level", level + 1}}));
  setText("txt_progress", Strings::get("VIP_Progress", {{"have", rechargedDiamonds}, {"need", need}}));
  child<Bar>("bar")->setPercent(isTop ? 100.f
                                      : 100.f * static_cast<float>(rechargedDiamonds) / static_cast<float>(need));
}
