#include "qel/gameplay/social/community/view/ZTOperationMediator.h"

#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/style/Motion.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/social/community/controller/ZTOperationSystem.h"
#include "qel/utils/links/UrlEntryManage.h"

void ZTOperationMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("ZTOperation_Title"));
  const std::vector<ZTOperationItem> items = _operationSystem->getShown();
  Node* place = child("main.buttons");
  showEmptyNote(place, items.empty() ? Strings::get("ZTOperation_Empty") : "");
  for (size_t i = 0; i < items.size(); ++i)
    addButton(items[i], place->getWidth() * (static_cast<float>(i) + 0.5f) / static_cast<float>(items.size()));
}

void ZTOperationMediator::addButton(const ZTOperationItem& item, float x) {
  Ref<Node> cell = ui::copyOf(child("clone_button"), item.getButtonId());
  cell->setPosition(x, child("main.buttons")->getHeight() / 2);
  child("main.buttons")->addChild(cell);
  cell->child<Button>("sign")->setPictures(item.getButton()->normal, item.getButton()->pressed);
  cell->setText("txt_name", Strings::get(item.getButton()->translateId));
  cell->child("red_point")->setVisible(item.hasRed());
  GameStyle::setBtnClickEffect(cell->child("sign"), whileAlive([this, item](Node* sign, TouchEventType) {
                                 sign->getParent()->child("red_point")->setVisible(false);
                                 _operationSystem->markSeen(item.getButtonId());
                                 openUrl(*this, item.getUrl());
                                 _operationSystem->claimReward(item.getButtonId());
                               }));
}
