#include "qel/gameplay/trade/shop/view/component/ShopSellItem.h"

#include <algorithm>

#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/TextEffects.h"

void ShopSellItem::setInfo(BagEntry entry, Node* row) {
  _entry = std::move(entry);
  _row = row;
  _row->setText("txt_name", _entry.item->getName());
  GameStyle::setQualityText(_row->child("txt_name"), _entry.item->getQuality());
  showCount();
  showIcon();
}

void ShopSellItem::showCount() {
  constexpr float kRoom = 200, kGap = 3;
  _row->setText("txt_count", std::to_string(_entry.count));
  Node *title = _row->child("txt_title"), *count = _row->child("txt_count");
  const float scale = std::min(kRoom / (title->getWidth() + count->getWidth() + kGap), 1.f);
  title->setScale(scale);
  count->setScale(scale);
  count->setPosition(title->getPosition() + Vec2{title->getWidth() * scale + kGap, 0});
}

void ShopSellItem::showIcon() {
  const Ref<Node> icon = IconFactory::createIcon(Value::map({{"id", _entry.item->getId()}}));
  ui::putInto(_row->child("icon"), icon, 0.73f);
  icon->setPosition(icon->getPosition() - Vec2{0, 2});
}
