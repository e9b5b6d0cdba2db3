#include "qel/gameplay/heroes/equip/view/parts/EquipmentInfoWidget.h"

#include <algorithm>
#include <ranges>

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/assets/tips/Hint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/equip/view/parts/EquipParts.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"

EquipmentInfoWidget::EquipmentInfoWidget(Node* node, const Options&)
    : BaseWidget(node), _main(child("main")), _ground(child("img_bg")) {
  _clip = ui::addClip(node, "info_zhuangbeishengji", -1);
  _clip->addEndCallback([clip = _clip] { clip->stop(); });
  for (const auto& [slot, part] : {std::pair{"bg", _ground}, {"line", child("img_line")}, {"info", _main}})
    _clip->putInSlot(slot, Ref<Node>(part));
}

Ref<Node> EquipmentInfoWidget::createWidgetNode() { return Layouts::load("asset/ui/equipmentInfo.csb"); }

void EquipmentInfoWidget::userInject() {
  _main->child("btn_relation")->addTouchEventListener(bind(&EquipmentInfoWidget::onTouchRelations));
}

void EquipmentInfoWidget::playAnim() { _clip->playFrom(1); }
void EquipmentInfoWidget::playSparks() { EquipParts::playSparks(_main->child("sparks")); }

void EquipmentInfoWidget::updateInfo(const EquipItem& piece) {
  if (_equipId.empty()) showEquipment(piece);
  EquipParts::showStars(_main->child("stars"), piece.getStar());
  _main->setText("txt_level", EquipItem::getLevelStr(piece.getLevel(), piece.getMaxLevelByStar()));
  showBadge(piece);
}

void EquipmentInfoWidget::showEquipment(const EquipItem& piece) {
  _equipId = piece.getId();
  ui::putInto(_main->child("picture"), IconFactory::createEquipPic(_equipId), 0.9f);
  showName(piece);
  _ground->child<Image>("img_quality")
      ->setPicture(StringFormat("bg_equipinfo_quality_{}.png", EquipItem::getQuality(_equipId)));
  _main->child<Image>("img_rarity")->setPicture(GameStyle::getHeroRarePicName(piece.getRarity()));
  if (piece.getConfig()["Relation"]) return;
  _main->child("btn_relation")->setVisible(false);
  _main->setText("txt_relation", Strings::get("Equipment_UI_No_Fate"));
}

void EquipmentInfoWidget::showName(const EquipItem& piece) {
  Node* line = _main->child("name");
  const Size room = _main->child("flag_room")->getContentSize();
  line->setText("txt_name", EquipItem::getName(_equipId));
  for (const Value& flag : piece.getLimitFlag().items()) {
    const Value& entry = ConfigReader::getConfigValue("EquipLimit_Name")[flag.text()];
    if (!entry) continue;
    auto image = make<Image>(entry[1].text());
    image->setName("flag");
    image->setAnchorPoint({1, 0.5f});
    image->setPosition(0, line->getHeight() / 2);
    image->setScale(std::min(1.f, room.height / image->getHeight()));
    image->setTouchEnabled(true);
    image->addTouchEventListener(whileAlive([this, tip = entry[0].asText()](Node*, TouchEventType type) {
      if (type == TouchEventType::kEnded) ui::toast(*this, tip);
    }));
    line->addChild(image);
  }
  GameStyle::autoArrangeWidgetsHorizontally(line, room.width - room.height);
  GameStyle::autoCenteredHorizontally(line);
}

void EquipmentInfoWidget::showBadge(const EquipItem& piece) {
  const std::string& badgeId = piece.getMagicBadgeId();
  if (badgeId.empty()) return;
  const int suitCount = _developSystem->getEquipSystem()->activeAttachMagicSuitByHeroId(piece.getOwner(), badgeId);
  const Value info = Value::map({{"id", badgeId}, {"suitCount", suitCount}});
  Node* place = _main->child("badge");
  if (place->getChildren().empty())
    ui::putInto(place, IconFactory::createEquipAttachMagicSuitIcon(info), 0.7f);
  else
    static_cast<IconWidget*>(place->getChildren()[0].get())->refresh(info);
}

void EquipmentInfoWidget::onTouchRelations(Node*, TouchEventType type) {
  if (type == TouchEventType::kMoved) return;
  if (!std::exchange(_hasTips, true)) buildRelationTips();
  Hint::showWhileHeld(*child("relation_tips"), type);
}

// The rows are stacked from the bottom up, so the last relation comes first.
void EquipmentInfoWidget::buildRelationTips() {
  constexpr Size kRow{300, 33};
  Node* tips = child("relation_tips");
  float y = 0;
  for (const Value& id :
       ConfigReader::getDataByNameIdAndKey("EquipBase", _equipId, "Relation").items() | std::views::reverse) {
    const Value& relation = ConfigReader::requireRecordById("HeroRelation", id);
    const Value& hero = ConfigReader::requireRecordById("HeroBase", relation["HeroId"]);
    const bool isActive = isRelationActive(relation);
    const Ref<Node> row = ui::copyOf(child("clone_relation"));
    row->setName(id.text());
    row->setText("txt_name", Strings::get(hero["Name"].text()) + " : " + Strings::get(relation["Name"].text()));
    row->setText("txt_state", Strings::get(isActive ? "Equipment_UI_Active" : "Charge_Text_2"));
    row->child<Text>("txt_state")->setTextColor(isActive ? Color{82, 196, 109} : Color{241, 92, 92});
    row->setPosition(0, std::exchange(y, y + kRow.height));
    tips->addChild(row);
  }
  tips->child("txt_title")->setPosition(kRow.width / 2, y + kRow.height / 2);
  tips->setContentSize({kRow.width, y + kRow.height});
}

bool EquipmentInfoWidget::isRelationActive(const Value& relation) const {
  const Relation* own = _heroLookups->getRelationById(relation["HeroId"].text(), relation["Id"].text());
  return own && own->getLockState() != RelationLockState::kLock;
}
