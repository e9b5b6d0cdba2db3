/*
 * Fills a popup about one item with its icon, name, owned number and effects when it is opened.
 * The item's record comes from the config, while the number comes from the player's bag.
 */
#include "qel/gameplay/heroes/collection/room/ExhibitionDetailsMediator.h"

#include "engine/nodes/RichText.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/utils/qelAudio.h"

void ExhibitionDetailsMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("CollectionRoom_ItemDesc"), [this] {
    qelAudio::play("Se_Click_Close_2");
    close();
  });
  // The id is looked up once, and the rest of the method reads from this record.
  const Value& item = ConfigReader::requireRecordById("Item", data["itemId"]);
  ui::putInto(child("main.icon"), IconFactory::createIcon(Value::map({{"id", item["Id"]}})));
  setText("main.txt_name", Strings::get(item["Name"].text()));
  GameStyle::setQualityTextEffect(child("main.txt_name"), item["Quality"].asInt32());
  setText("main.txt_count", std::to_string(_bagSystem->getItemCount(item["Id"].text())));
  // Has to follow the setting of the count, because the width of that text depends on the number.
  GameStyle::arrangeWidgetsHorizontally({child("main.txt_owned"), 8, child("main.txt_count")});

  auto* list = child<ListView>("main.list");
  list->pushItem(GameStyle::createRichText(Strings::get(item["FunctionDesc"].text()), list->getWidth(), 20));
  // The level passed is 1 whatever number the player owns, whereas the totals in
  // `ExhibitionMediator` pass the owned count. The two can therefore differ for an item held
  // several times.
  for (const std::string& effect : develop::SkillPrototype::getEffectDescs(item["Skill"].text(), 1))
    list->pushItem(GameStyle::createRichText(effect, list->getWidth(), 20, Color::hex(0x8ef06a)));
}
