#include "qel/gameplay/contests/wof/view/WOFTexts.h"

#include <algorithm>
#include <cmath>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Node.h"
#include "engine/nodes/RichText.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/utils/ShortNumber.h"

namespace {

constexpr int kEverySecondTag = 1574;

}  // namespace

std::string WOFGetFormatTextByLogic(double logicX, double logicY) {
  return StringFormat("({:.0f},{:.0f})", std::floor(logicX), std::floor(logicY));
}

std::string WOFGetFormatTextByLogicExt(WOFCell logic) { return WOFGetFormatTextByLogic(logic.x, logic.y); }

std::string WOFGetTimeText(double seconds) {
  constexpr int64_t kDay = 86400;
  const auto whole = static_cast<int64_t>(seconds);
  const std::string days = whole < kDay ? "" : Strings::get("SHOP_REFRESH_TIME_TEXT", {{"day", whole / kDay}});
  return days + ' ' + WOFGetClockText(whole % kDay);
}

std::string WOFGetClockText(int64_t seconds) {
  return TimeUtil::formatTime("${HH}:${MM}:${SS}", std::max<int64_t>(0, seconds));
}

int64_t WOFGetSecondsLeft(int64_t endMs) {
  return static_cast<int64_t>(std::floor((endMs - GameServerAgent::remoteTimeMillis()) / 1000.0));
}

void WOFRunEverySecond(Node* node, Callback<bool()> tick) {
  WOFStopEverySecond(node);
  if (!tick()) return;
  const Ref<Action> next = act::call([node, tick] {
    if (!tick()) WOFStopEverySecond(node);
  });
  node->runAction(act::repeatForever(act::sequence({act::delay(1), next}))->tagWith(kEverySecondTag));
}

void WOFStopEverySecond(Node* node) { node->stopActionByTag(kEverySecondTag); }

void WOFStartCountdown(Text* label, int64_t endMs) {
  Countdown::start(label, {.endsAt = endMs / 1000, .format = "${HH}:${MM}:${SS}"});
}

void WOFFillText(Node* place, std::string_view text, float fontSize, Color color) {
  place->removeAllChildren();
  const Ref<RichText> rich = GameStyle::createRichText(text, place->getWidth(), fontSize, color);
  rich->setAlign(TextAlign::kCenter);
  rich->setAnchorPoint({0.5f, 0.5f});
  rich->setPosition(place->getWidth() / 2, place->getHeight() / 2);
  place->addChild(rich);
}

bool WOFFillCosts(Node* slots, const Value& costs, const BagSystem& bag) {
  bool isCovered = true;
  for (size_t i = 0; Node* icon = slots->child(StringFormat("icon_rect_{}", i + 1)); ++i) {
    Node* count = slots->child(StringFormat("count_text_{}", i + 1));
    icon->removeAllChildren();
    count->removeAllChildren();
    if (!costs[i]) continue;
    const int64_t have = bag.getItemCount(costs[i]["id"].text()), need = costs[i]["amount"].asInt();
    isCovered = isCovered && need <= have;
    icon->addChild(IconFactory::createSimplePic(costs[i]["id"].text(), 34));
    WOFFillText(count,
                Strings::get("UP_NEED_COUNT", {{"color", need <= have ? "#FFFFFF" : "#FF0000"},
                                               {"haveNum", FormatNumberToKMB(have)},
                                               {"needNum", FormatNumberToKMB(need)}}),
                20, {});
  }
  return isCovered;
}

ToastEvent WOFShortTip(std::string_view text) { return ShowTipEvent(text, {.duration = 0.35f}); }
