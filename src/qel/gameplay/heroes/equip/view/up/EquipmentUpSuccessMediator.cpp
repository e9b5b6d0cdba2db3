/*
 * Turns the old and new data of a raised piece into the rows of a before-and-after popup.
 * `makeContent` also stores the new piece's quality, which `showContent` needs for the colour of
 * the names.
 */
#include "qel/gameplay/heroes/equip/view/up/EquipmentUpSuccessMediator.h"

#include "engine/nodes/Text.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/Colors.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/equip/EquipTypes.h"
#include "qel/gameplay/heroes/equip/model/EquipItem.h"

BeforeAfter EquipmentUpSuccessMediator::makeContent(const Value& data) {
  const Value &before = data["oldData"], &after = data["newData"];
  _quality = EquipItem::getQuality(after["id"].text());
  BeforeAfter rise{
      .title = Strings::get(data["viewType"] == EquipViewType::kStar ? "Equipment_Title_Starred"
                                                                     : "Equipment_Title_Refined"),
      .before = IconFactory::createEquipIcon(before),
      .after = IconFactory::createEquipIcon(after),
      .nameBefore = EquipItem::getName(before["id"].text()),
      .nameAfter = EquipItem::getName(after["id"].text()),
      .rows = {{Strings::get("Equipment_UI_LevelLimit"), before["maxLevel"].asText(), after["maxLevel"].asText()}}};
  // Rows follow the old list by index. If the new list is shorter, the old entry stands in, so an
  // attribute of 50 without a successor reads 50 and 50. Entries that only the new list has get no
  // row.
  for (size_t i = 0; i < before["attrList"].size(); ++i) {
    const Value &old = before["attrList"][i], &risen = after["attrList"][i] ? after["attrList"][i] : old;
    rise.rows.push_back(
        {HeroAttrTypeConfig::getAttName(old["attrType"].text()), old["attrNum"].asText(), risen["attrNum"].asText()});
  }
  return rise;
}

// Both names take the colour of the new piece's quality, even the name before the rise. The
// colours are set after the base class has shown its content.
void EquipmentUpSuccessMediator::showContent() {
  BeforeAfterMediator::showContent();
  for (const char* name : {"main.before.txt_name", "main.after.txt_name"})
    child<Text>(name)->setTextColor(GameStyle::getColor(_quality));
}
