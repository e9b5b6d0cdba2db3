/*
 * Builds the console's group of tools, nearly all of which start with a handler in this program. A
 * handler finds the form's values under the names of the form's elements, so the element "speed"
 * and data["speed"] have to change together. Results go back through the box, as a toast or as
 * printed lines. The chess handlers pass through withRight before they ask their system for
 * anything, and the score entry has an operation number instead of a handler.
 */
#include <cmath>

#include "dev/console/DebugBox.h"
#include "engine/stage/Stage.h"
#include "foundation/Json.h"
#include "foundation/TimeUtil.h"
#include "foundation/TypeName.h"
#include "host/App.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessPvpSystem.h"
#include "vosk/Injector.h"

namespace {

void rebootApp(DebugBox&, const Value&) { app::reboot(); }

// Flips whatever state the box has now; the form's text is just a hint and isn't read.
void switchDistances(DebugBox& box, const Value&) { box.setUIDistanceState(!box.getUIDistance()); }

// Speeds of 0 or less are refused, since nothing would ever move again.
void changeSpeed(DebugBox& box, const Value& data) {
  const auto speed = static_cast<float>(data["speed"].asNumber(1));
  // NaN already fails the comparison with 0, but infinity passes it and is stopped by isfinite.
  if (speed > 0 && std::isfinite(speed)) return Stage::setTimeScale(speed);
  box.toast("speed must be above 0");
}

// A field is left out if there is no such view or the view has no mediator, and without a scene
// the printed map is empty. The typeid is taken of the object and not of the pointer, to get the
// class of the actual mediator.
void tellCurrentView(DebugBox& box, const Value&) {
  Value info = Value::map();
  if (const BaseSceneMediator* scene = box.getCurrentScene())
    for (const auto& [field, view] :
         {std::pair{"TopViewClass", scene->getTopView()}, {"TopPopupClass", scene->getPopupViewAtIndex(-1)}})
      if (const Mediator* mediator = view ? scene->getViewMediator(view) : nullptr)
        info.set(field, readableName(typeid(*mediator)));
  box.print("topViewInfo " + writeJson(info));
}

// The time is read once, so that the number and the date describe the same moment. The date is
// written in the local time zone.
void tellCurrentTime(DebugBox& box, const Value&) {
  const int64_t now = GameServerAgent::remoteTimestamp();
  const std::string date = TimeUtil::localDate("%x   %X", now);
  box.print("时间戳_____________" + std::to_string(now));
  box.print("日期_____________" + date);
  box.toast(date);
}

// The server decides about the amount, so the form's number isn't sent.
void addChessGold(DebugBox& box, const Value&) {
  box.withRight([&box] { box.getInjector()->getInstance<BattleChessPvpSystem>()->requestGold(); });
}

// Captures the data by value, so the card's id is still there if withRight runs the function after
// this handler has returned.
void addChessCard(DebugBox& box, const Value& data) {
  box.withRight(
      [&box, data] { box.getInjector()->getInstance<BattleChessPvpSystem>()->requesCard(data["card"].text()); });
}

}  // namespace

// The element "result" is no input and serves both entries that just report something. Entries
// that work without a player say so with needsPlayer; the others leave it at its default.
DebugGroup makeToolEntries() {
  const DebugViewTemplate::Element result{.name = "result", .isInput = false};
  return {"Tools",
          {{.name = "debugRebootApp",
            ._viewConfig = {{.name = "id", .isInput = false}},
            .onClick = rebootApp,
            .needsPlayer = false},
           {.name = "getUIDistance",
            ._viewConfig = {{"id", "切换测距开关", "switch the distance measuring on or off", "click on or off"}},
            .onClick = switchDistances,
            .needsPlayer = false},
           {.name = "changeUISpeed",
            ._viewConfig = {{"speed", "切换速度", "switch speed", 0.1}},
            .onClick = changeSpeed,
            .needsPlayer = false},
           {.name = "GainCurrentView", ._viewConfig = {result}, .onClick = tellCurrentView, .needsPlayer = false},
           {.name = "ShowCurrentTime", ._viewConfig = {result}, .onClick = tellCurrentTime},
           {.name = "changeAutoChessPvpGold",
            ._viewConfig = {{"gold", "加金币", "add gold", 1000}},
            .onClick = addChessGold},
           {.name = "changeAutoChessPvpCard",
            ._viewConfig = {{"card", "加卡牌", "add card", "ACP_H004"}},
            .onClick = addChessCard},
           {"changeAutoChessPvpScore", 138, {{"score", "加战牌pvp积分", "add battle-card PVP points", "100"}}}}};
}
