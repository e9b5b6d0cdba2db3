#include "qel/gameplay/heroes/equip/view/up/EquipmentStarUpSelectMediator.h"

#include "qel/assets/icons/IconGridWidget.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"

Value EquipmentStarUpSelectMediator::toIconInfo(const EquipSystem& equipSystem, const Value& material) {
  if (material["category"] == EquipStarUpMaterialType::kItem)
    return Value::map({{"id", material["id"]}, {"amount", material["hasCount"]}});
  return equipSystem.getEquipByUid(material["id"].text())->getIconInfo();
}

void EquipmentStarUpSelectMediator::showPiece(const Value& data) {
  bindFrame(Strings::get("Equipment_Title_Material"));
  bindWidget<TwoLevelMainButton>("main.btn_ok", {.text = Strings::get("Common_OK"), .onClick = [this] {
                                                   close(Value::map({{"selected", _selected}}));
                                                 }});
  _materials = _equipSystem->listEquipUpStarMaterials(_piece->getUid(), _piece->getId());
  Value icons = Value::list();
  int chosen = 0;
  for (const Value& material : _materials.items()) {
    if (material["id"] == data["selected"]["id"]) chosen = static_cast<int>(icons.size());
    icons.add(toIconInfo(*_equipSystem, material));
  }
  auto* grid =
      bindWidget<IconGridWidget>("main.grid", {.gap = 8, .onSelect = bind(&EquipmentStarUpSelectMediator::onSelect)});
  grid->refresh(icons);
  grid->select(chosen);
}

void EquipmentStarUpSelectMediator::onSelect(int index) {
  _selected = _materials[index];
  const bool isStone = _selected["category"] == EquipStarUpMaterialType::kItem;
  setText("main.txt_chosen", Strings::get(isStone ? "Equipment_Tips_UseStone" : "Equipment_Tips_UseSpare",
                                          {{"name", isStone ? RewardSystem::getNameById(_selected["id"].text())
                                                            : EquipItem::getName(_piece->getId())}}));
}
