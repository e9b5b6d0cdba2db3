#include "qel/gameplay/trade/recharge/view/popups/BuyGoldSuccMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/recharge/view/RechargeLook.h"
#include "qel/utils/qelAudio.h"

namespace {

std::string describeCritical(const Value& purchase) {
  return purchase["critical"].asNumber(1) > 1 ? Strings::get("Privilege_Gold_Crit", {{"value", purchase["critical"]}})
                                              : "";
}

}  // namespace

void BuyGoldSuccMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Privilege_Gold_Title"), whileAlive([this] {
              qelAudio::play("Se_Click_Common_2");
              close();
            }));
  RechargeLook::onTap(
      *this, child("main.btn_ok"), [this] { close(); }, "Se_Click_Common_2");
  _purchases = data["result"];
  showNext();
}

void BuyGoldSuccMediator::showNext() {
  const Value& purchase = _purchases[_next++];
  if (!purchase) return child("main.btn_ok")->setVisible(true);
  if (purchase["critical"].asNumber(1) > 1) celebrate(purchase);

  const Ref<Node> row = ui::copyOf(child("clone_row"), "row");
  row->setText("txt_cost", purchase["daimond"].isOn() ? purchase["daimond"].asText() : Strings::get("Cost_Free"));
  row->setText("txt_gold", purchase["gold"].asText());
  row->setText("txt_critical", describeCritical(purchase));
  auto* list = child<ListView>("main.list");
  list->pushItem(row);
  list->jumpToItem(_next - 1);
  row->setOpacity(0);
  row->runAction(act::sequence({act::fadeIn(0.1f), act::call(bind(&BuyGoldSuccMediator::showNext))}));
}

// Shows a clip for a critical purchase. The next row doesn't wait for its end.
void BuyGoldSuccMediator::celebrate(const Value& purchase) {
  const bool isTop = purchase["critical"].asNumber() >= 10;
  Clip* clip = ui::addClip(child("main"), isTop ? "topCrit_shilianduihuan" : "norCrit_shilianduihuan");
  clip->setSpeed(2);
  clip->removeAtEnd();
  for (const std::string side : {"Front", "Back"}) {
    const Ref<Node> gold = ui::copyOf(child("clone_gold"), "gold");
    const Ref<Node> critical = ui::copyOf(child("clone_critical"), "critical");
    gold->setText("txt_gold", purchase["gold"].asText());
    critical->setText("txt_critical", describeCritical(purchase));
    clip->putInSlot("gold" + side, gold);
    clip->putInSlot("crit" + side, critical);
  }
}
