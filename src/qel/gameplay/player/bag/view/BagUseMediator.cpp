#include "qel/gameplay/player/bag/view/BagUseMediator.h"

#include <algorithm>

#include "engine/nodes/Text.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconGridWidget.h"
#include "qel/assets/widgets/AmountWidget.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

// The most items that the server uses in one request.
constexpr int64_t kMostAtOnce = 999;

}  // namespace

void BagUseMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const std::string itemId = data["itemId"].asText();
  const BagEntry* entry = _bagSystem->getEntryById(itemId);
  if (!entry) return close();
  const Item& item = *entry->item;
  bindFrame(item.getName());
  bindWidget<TwoLevelMainButton>("main.btn_ok",
                                 {.text = Strings::get("Bag_Use"), .onClick = bind(&BagUseMediator::onClickOk)});
  _amount =
      bindWidget<AmountWidget>("main.amount", {.most = item.canBatchUse() ? std::min(entry->count, kMostAtOnce) : 1});
  if (item.getType() == ItemType::kBoxSelect) {
    setText("main.txt_hint", Strings::get("Bag_Choose"));
    showChoices(item);
  } else {
    setText("main.txt_hint", Strings::get("Bag_HowMany"));
    Node* place = child("main.choices");
    Ref<IconWidget> icon = IconFactory::createItemIcon(Value::map({{"id", item.getId()}, {"amount", entry->count}}));
    icon->setPosition(place->getWidth() / 2, place->getHeight() / 2);
    place->addChild(icon);
  }
}

void BagUseMediator::showChoices(const Item& item) {
  Value rewards = Value::list();
  for (size_t i = 1; i <= item.getRewardIds().size(); ++i) rewards.add(item.getReward(i)["Content"][0]);
  _choices = bindWidget<IconGridWidget>("main.choices",
                                        {.columns = 4, .gap = 32, .iconName = "choice", .onSelect = [](int) {}});
  _choices->refresh(rewards);
}

void BagUseMediator::onClickOk() {
  if (_choices && _choices->getSelected() < 0) return dispatch(ShowTipEvent(Strings::get("Bag_Choose"))), void();
  close(Value::map({{"count", _amount->getAmount()}, {"choice", _choices ? _choices->getSelected() + 1 : 0}}));
}
