#include "qel/gameplay/player/bag/view/PowerTipsMediator.h"

#include "engine/nodes/Text.h"
#include "engine/stage/Stage.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/Energy.h"

void PowerTipsMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  setText("tip.txt_period", Strings::get("Power_RecoverDesc1", {{"min", Energy::getPeriod() / 60}}));
  ui::onTap(*this, child("tip.btn_buy"), [this] { onClickBuy(); });
  std::optional<ItemTipsDirection> direction;
  if (data.has("direction")) direction = static_cast<ItemTipsDirection>(data["direction"].asInt());
  if (auto* icon = data["icon"].asObject<Node>()) adjustPos(icon, direction);
  updateTimes();
  getView()->schedule(whileAlive([this](float) { updateTimes(); }), 1);
}

void PowerTipsMediator::updateTimes() {
  const BagSystem& bag = *_developSystem->getBagSystem();
  const int64_t left = bag.getMaxByPowerTimes() - bag.getBag()->getTimeRecordById(TimeRecordType::kBuyStamina);
  setText("tip.purchases", Strings::get("Power_RecoverUnit", {{"left", std::max<int64_t>(0, left)}}));
  const BagEntry* energy = bag.getEntryById(CurrencyIdKind::kPower);
  if (!energy) return;
  std::string next = Strings::get("Power_RecoverDesc3"), full = next;
  const int64_t missing = bag.getRecoveryPowerLimit(_developSystem->getPlayer()->getLevel()) - bag.getPower();
  if (missing > 0) {
    const int64_t period = Energy::getPeriod();
    const int64_t since = GameServerAgent::remoteTimestamp() - energy->item->getLastRecoverTime();
    const int64_t untilNext = period - since % period;
    next = TimeUtil::formatTime("${HH}:${MM}:${SS}", untilNext);
    full = TimeUtil::formatTime("${HH}:${MM}:${SS}", untilNext + (missing - 1) * period);
  }
  setText("tip.next", next);
  setText("tip.full", full);
}

void PowerTipsMediator::adjustPos(Node* icon, std::optional<ItemTipsDirection> direction) {
  constexpr float kTopAllowance = 40, kBeside = 20, kFurtherLeft = 175;
  Node* tip = child("tip");
  const Rect box = icon->getWorldBox();
  const Size screen = Stage::getWindowSize(), size = tip->getContentSize();
  const float iconX = box.x + box.width / 2;
  if (!direction)
    direction = box.top() + size.height <= screen.height - kTopAllowance ? ItemTipsDirection::kUp
                : iconX < screen.width / 2                               ? ItemTipsDirection::kRight
                                                                         : ItemTipsDirection::kLeft;
  const float levelWithTop = box.top() - size.height / 2;
  Vec2 centre{screen.width / 2, screen.height / 2};
  switch (*direction) {
    case ItemTipsDirection::kUp: centre = {iconX, box.top() + size.height / 2}; break;
    case ItemTipsDirection::kDown: centre = {iconX, box.y - size.height / 2}; break;
    case ItemTipsDirection::kLeft: centre = {box.x - kBeside - size.width / 2, levelWithTop}; break;
    case ItemTipsDirection::kRight: centre = {box.right() + kBeside + size.width / 2, levelWithTop}; break;
    case ItemTipsDirection::kCenter: break;
  }
  centre = GameStyle::keepInside(centre - Vec2{kFurtherLeft, 0}, size, screen);
  tip->setPosition(getView()->convertToNodeSpace(centre - Vec2{size.width / 2, size.height / 2}));
}

void PowerTipsMediator::onClickBuy() {
  close();
  dispatch(PopupEvent("BuyPowerView"));
}

void ShowPowerTipsCommand::execute(const Event& event) {
  dispatch(ViewEvent(EVT_SHOW_POPUP, "PowerTipsView", {.maskOpacity = 0}, event.getData()));
}
