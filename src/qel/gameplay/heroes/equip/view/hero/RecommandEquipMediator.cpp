#include "qel/gameplay/heroes/equip/view/hero/RecommandEquipMediator.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"

void RecommandEquipMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Equipment_Title_Recommend"));
  const Value& advice = ConfigReader::getRecordById("EquipRecommend", data["heroId"].text());
  showRow(child("main.start"), advice["RecommendStart"]);
  showRow(child("main.advance"), advice["RecommendAdvance"]);
  showRow(child("main.final"), advice["RecommendFinal"]);
}

void RecommandEquipMediator::showRow(Node* row, const Value& equipIds) {
  Node* place = row->child("pieces");
  for (const Value& entry : equipIds.items()) {
    const std::string id = entry.asText();
    const Ref<Node> cell = ui::copyOf(child("clone_piece"));
    cell->setName(id);
    cell->setPosition((static_cast<float>(place->getChildren().size()) + 0.5f) * cell->getWidth(), 0);
    ui::putInto(cell->child("icon"), IconFactory::createEquipIcon(Value::map({{"id", id}})), 0.74f);
    cell->setText("txt_name", EquipItem::getName(id));
    cell->child("tick")->setVisible(_equipSystem->hasEquipById(id));
    ui::onTap(*this, cell.get(), [this, id] { HeroParts::showSources(*this, id, 1); });
    place->addChild(cell);
  }
}
