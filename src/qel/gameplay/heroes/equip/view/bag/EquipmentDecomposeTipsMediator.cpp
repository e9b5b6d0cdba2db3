#include "qel/gameplay/heroes/equip/view/bag/EquipmentDecomposeTipsMediator.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"

void EquipmentDecomposeTipsMediator::showPiece(const Value&) {
  bindFrame(Strings::get("Equipment_UI_Decompose"));
  ui::putInto(child("main.icon"), IconFactory::createEquipIcon(_piece->getIconInfo(true)), 0.9f);
  setText("main.txt_name", EquipItem::getName(_piece->getId()));
  if (_piece->hasOwner())
    setText("main.txt_wearer",
            Strings::get("Equipment_Tips_DecomposeWorn", {{"hero", HeroArt::getHeroName(_piece->getOwner()).name}}));
  fillRewardRow(*this, child("main.returned"), _piece->getGrowth().listDecomposed());
  bindWidget<TwoLevelMainButton>("main.btn_decompose",
                                 {.text = Strings::get("Equipment_UI_Decompose"),
                                  .onClick = [this] { _equipSystem->requestDecomposeEquip(_piece->getUid()); }});
}
