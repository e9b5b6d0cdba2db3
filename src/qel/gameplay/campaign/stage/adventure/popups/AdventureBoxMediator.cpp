/*
 * Shows the items gathering in the box, keeps their amounts current and opens the box. On entry,
 * `addGoods` builds a cell for each item that the beaten bosses produce, and `showFilling` then
 * fills in the figures that change with time. A click either opens the box at once or goes through
 * a confirmation and `payAndOpen`; both ways end in `open`, which sends the request.
 */
#include "qel/gameplay/campaign/stage/adventure/popups/AdventureBoxMediator.h"

#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureStage.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureSystem.h"
#include "qel/gameplay/campaign/stage/adventure/view/AdventureLook.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/shared/popups/AdventureConfirmPopupMediator.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"

namespace {

// Read from the config at each use, so the price shown in the confirmation and the one checked
// afterwards have the same source.
int64_t getBoxPrice() { return ConfigReader::getConfigValue("Adventure_BoxPrice").asInt(); }

}  // namespace

void AdventureBoxMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Adventure_Box"));
  bindWidget<TwoLevelMainButton>(
      "main.btn_open", {.text = Strings::get("Adventure_Open"), .onClick = bind(&AdventureBoxMediator::onClickOpen)});
  // Has to come before `showFilling`, which writes into the cells made here.
  addGoods();
  showFilling();
  // Repeats every second, since the amounts grow with the clock and no event announces it.
  getView()->schedule(whileAlive([this](float) { showFilling(); }), 1);
  setClickEnv(*this, "adventure.openBox_FileNode", child("main.btn_open"));
  notifyWaiting(*this, "enter_adventureBox_view");
}

void AdventureBoxMediator::addGoods() {
  const Value output = _adventureSystem->getStage().getOutput();
  child("main.txt_nothing")->setVisible(output.empty());
  for (const auto& [itemId, perHour] : output.entries()) {
    // The cell is named after its item id, and `showFilling` reads the name back to look up the
    // amount. A different name would show 0.
    const Ref<Node> cell = ui::copyOf(child("clone_goods"), itemId);
    const Value item = Value::map({{"code", itemId}});
    const Ref<IconWidget> icon = IconFactory::createIcon(item, {.isWidget = true, .hideAmount = true});
    IconFactory::bindTouchHander(icon.get(), this, item);
    cell->child("icon")->addChild(icon);
    cell->setText("txt_rate",
                  Strings::get("Adventure_AnHour", {{"amount", AdventureLook::formatRate(perHour.asNumber())}}));
    child("main.goods")->addChild(cell);
  }
  GameStyle::autoArrangeWidgetsHorizontally(child("main.goods"));
  GameStyle::autoCenteredHorizontally(child("main.goods"));
}

void AdventureBoxMediator::showFilling() {
  const AdventureStage& adventure = _adventureSystem->getStage();
  const int64_t filled = adventure.getFilledSeconds(), full = AdventureRules::getSecondsToFill();
  for (const Ref<Node>& cell : child("main.goods")->getChildren())
    cell->setText("txt_amount", std::to_string(adventure.getAmountInBox(cell->getName())));
  // The casts matter: as whole numbers, the quotient would stay 0 until the box is full. A
  // half-full box gives 100 * 0.5 = 50.
  child<Bar>("main.bar")->setPercent(100 * static_cast<float>(filled) / static_cast<float>(full));
  setText("main.txt_time", Countdown::describe(filled) + " / " + Countdown::describe(full));
  // The time is what is left until the box opens: if it takes an hour and 20 minutes have filled,
  // 40 minutes.
  setText("main.txt_hint", Strings::get(adventure.canOpenBox() ? "Adventure_BoxHint" : "Adventure_BoxOpensIn",
                                        {{"time", Countdown::describe(AdventureRules::getSecondsToOpen() - filled)}}));
}

void AdventureBoxMediator::onClickOpen() {
  qelAudio::play("Se_Click_Common_1");
  if (_adventureSystem->getStage().canOpenBox()) return open(false);
  // Nothing is paid yet. The popup gets `payAndOpen` as its callback and the price to display.
  dispatch(PopupEvent("AdventureConfirmView", AdventureConfirmPopupMediator::ask(
                                                  "Adventure_Tips_FillBox", bind(&AdventureBoxMediator::payAndOpen))
                                                  .set("cost", getBoxPrice())));
}

void AdventureBoxMediator::payAndOpen() {
  // With too few diamonds the player gets a tip, no request is sent and the box popup stays open.
  if (_bagSystem->checkCostEnough(CurrencyIdKind::kDiamond, getBoxPrice(), Shortage::kTip)) open(true);
}

void AdventureBoxMediator::open(bool pay) {
  // The popup stays until the rewards arrive, then closes before the reward view is requested.
  _adventureSystem->requestAdventureBox(pay, whileAlive([this](const Value& rewards) {
                                          close();
                                          dispatch(PopupEvent("getRewardView", Value::map({{"rewards", rewards}})));
                                        }));
}
