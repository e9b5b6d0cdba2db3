#include "qel/gameplay/contests/wof/view/popups/WOFAreaUnlockSelectMediator.h"

#include <utility>

#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/wof/WOFEvents.h"
#include "qel/gameplay/contests/wof/model/map/WOFMapThings.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/rules/wof/WOFKinds.h"

void WOFAreaUnlockSelectMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  Node* list = child("main.list");
  float width = 0;
  for (const WOFArea* area : _wOFSystem->getMapData().getAreaDataByState(WOFAreaState::kAbleToUnLock)) {
    const Ref<Node> item = makeItem(*area->getAreaProtype());
    item->setPosition(std::exchange(width, width + item->getWidth()), 0);
    list->addChild(item);
  }
  list->setContentSize({width, list->getHeight()});
}

Ref<Node> WOFAreaUnlockSelectMediator::makeItem(const WOFAreaPrototype& area) {
  const Ref<Node> item = Layouts::load("asset/ui/WOFAreaUnlockSelectItem.csb");
  const WOFBuildingPrototype* boss = WOFPrototypeFactory::getInstance()->getBuildingProto(area.getBossId());
  item->setName(area.getId());
  item->setText("main.txt_name", area.getName());
  item->child<Image>("main.img_icon")->setPicture(area.getIcon());
  item->setText("main.txt_boss", boss->getName());
  item->setText("main.txt_combat",
                Strings::get("WOF_Combat",
                             {{"combat", ConfigReader::getRecordById("WOFStage", boss->getArmy())["CombatValue"]}}));
  auto onAnswer = whileAlive([this](const Response&) {
    dispatch(Event(EVT_WOF_REFRESH_FOG_SHOW));
    close();
  });
  WOFOnRelease(item.get(),
               whileAlive([this, onAnswer, id = area.getId()] { _wOFSystem->requestUnlockArea(id, onAnswer); }));
  return item;
}
