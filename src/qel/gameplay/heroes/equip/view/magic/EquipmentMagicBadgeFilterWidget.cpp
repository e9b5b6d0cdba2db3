#include "qel/gameplay/heroes/equip/view/magic/EquipmentMagicBadgeFilterWidget.h"

#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/equip/view/magic/EquipmentMagicBadgeListMediator.h"
#include "qel/utils/LeavingScreen.h"
#include "qel/utils/qelAudio.h"

Ref<Node> EquipmentMagicBadgeFilterWidget::createWidgetNode() {
  return Layouts::load("asset/ui/equipmentMagicBadgeFilter.csb");
}

void EquipmentMagicBadgeFilterWidget::userInject() {
  int place = 0;
  for (const int suit : {8, 4, 7, 3, 6, 5, 2, 1}) {
    const std::string key = StringFormat("Roll_{}_Name", suit);
    bindSuit(StringFormat("suits.btn_{}", ++place), key, Strings::get(key));
  }
  bindSuit("suits.btn_all", std::string(kAllSuits), Strings::get("Hero_Soul_UI54"));
  child("backdrop")->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) setVisible(false);
  }));
  child("backdrop")->setUserValue(kGoesWithBackKey, true);
  setVisible(false);
}

void EquipmentMagicBadgeFilterWidget::bindSuit(std::string_view path, const std::string& suitKey,
                                               const std::string& caption) {
  bindWidget<ThreeLevelViceButton>(path, {.text = caption, .onClick = [this, suitKey] {
                                            qelAudio::play("Se_Click_Common_1");
                                            _parent->refreshBadgeByType(suitKey);
                                            show();
                                          }});
}
