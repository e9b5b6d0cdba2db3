#include "qel/gameplay/trade/recharge/view/popups/RechargeRuleMediator.h"

#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/recharge/controller/RechargeAndVipSystem.h"
#include "qel/gameplay/trade/recharge/view/RechargeLook.h"

void RechargeRuleMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("VIP_Rules"));
  auto* list = child<ListView>("main.list");
  list->pushItem(ui::copyOf(child("clone_title"), "title"));
  const int top = RechargeAndVipSystem::getMaxVipLevel();
  for (int level = 0; level <= top; ++level) {
    const Value& record = ConfigReader::getRecordById("Vip", level);
    if (!record) continue;
    const Ref<Node> row = ui::copyOf(child("clone_row"), "row");
    for (const char* column :
         {"Id", "BuyGoldTimes", "BuyStaminaTimes", "BuyFastAdventureTimes", "BuyFriendTimes", "StageEquipTimes"})
      row->setText(column, record[column].asText());
    row->child("shade")->setVisible(level % 2 == 1);
    row->child("line")->setVisible(level == top);
    list->pushItem(row);
  }
}
