/*
 * Fills a hero card from a record of plain values, with gaps in quality and star filled from the
 * hero's "HeroBase" config. updateRoleInfo calls the single setters, which can also be used alone
 * to change one part. The portrait is found again by its tag, so a new one replaces the old.
 */
#include "qel/gameplay/heroes/hero/view/widgets/HeroCardShowWidget.h"

#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"

namespace {

constexpr const char* kCardLayout = "asset/ui/heroCardInfo";
constexpr int kPortraitTag = 65537;

}  // namespace

HeroCardShowWidget::HeroCardShowWidget(Node* node, const Options&) : BaseWidget(node) {
  GameStyle::dressWithLayout(node, kCardLayout);
}

Ref<Node> HeroCardShowWidget::createWidgetNode() { return Layouts::load(kCardLayout); }

void HeroCardShowWidget::updateRoleInfo(const Value& info, const HeroCardStyle& style) {
  // Without an id the card is left as it is, still showing the hero from before.
  if (!info["id"]) return;
  const std::string id = info["id"].asText();
  const Value& config = ConfigReader::requireRecordById("HeroBase", id);
  child("main.namenode")->setVisible(!style.hideName);
  if (!style.hideName) {
    // The quality comes from the record, else from the hero's BaseQuality, else it is 10. The star
    // below falls back in the same way, to BaseStar and then to 1.
    const HeroArt::HeroName name = HeroArt::getHeroName(id, info["quality"].asInt32(config["BaseQuality"].asInt32(10)));
    setName(name.name, name.colorIndex);
    setHeroType(config["Type"].text());
    setHeroSchool(config["School"].text());
  }
  child("main.starnode")->setVisible(!style.hideStars);
  if (!style.hideStars)
    setStars(info["star"].asInt32(config["BaseStar"].asInt32(1)), info["page"].asInt32(), info["innerAttrFull"].isOn());
  setRoleModel(info["modelId"].text(), style);
  const bool isQueen = HeroArt::isQueen(id);
  // A record without a rarity leaves the icon from the last call in place, which matters when a
  // card is used again for another hero.
  if (info["rareity"]) setRare(info["rareity"].asInt32(), isQueen);
  setQueenNodeVisible(isQueen);
  setDiImg(isQueen);
}

void HeroCardShowWidget::runAnim() {
  constexpr float kSeconds = 0.2f, kSlide = 4;
  for (const char* name : {"panel_hero", "starnode", "rarenode", "typeimg", "schoolimg", "namenode"}) {
    Node* part = child("main")->child(name);
    // Hidden at once, then a wait of 0.2 seconds and a fade of 0.2, so the parts are fully there
    // after 0.4.
    part->setOpacity(0);
    part->runAction(act::sequence({act::delay(kSeconds), act::fadeIn(kSeconds)}));
  }
  // Runs beside the fade of the same image. After the wait it jumps 4 to the left in no time and
  // slides back, so it ends at its starting place.
  child("main.schoolimg")
      ->runAction(
          act::sequence({act::delay(kSeconds), act::moveBy(0, {-kSlide, 0}), act::moveBy(kSeconds, {kSlide, 0})}));
}

void HeroCardShowWidget::setName(std::string_view name, int) { setText("main.namenode.namelabel1", name); }

void HeroCardShowWidget::setStars(int star, int page, bool innerAttrFull) {
  HeroParts::showStars(child("main.starnode"), star, page, innerAttrFull);
}

void HeroCardShowWidget::setHeroType(std::string_view heroType) {
  constexpr float kWidth = 36;
  auto* image = child<Image>("main.typeimg");
  // With no picture for the type, or one that can't be set, the scale isn't touched. Otherwise the
  // image is brought to a width of 36: one 72 wide gets the scale 0.5.
  if (const std::string_view picture = GameStyle::getHeroTypePicName(heroType);
      !picture.empty() && image->setPicture(picture))
    image->setScale(kWidth / image->getWidth());
}

void HeroCardShowWidget::setHeroSchool(std::string_view heroSchool) {
  GameStyle::loadHeroSchoolPic(child<Image>("main.schoolimg"), heroSchool, {36, 36});
}

void HeroCardShowWidget::setRoleModel(std::string_view modelId, const HeroCardStyle& style) {
  // Kept for getModelId. A direct call of changeRole swaps the portrait without changing this id.
  _modelId = modelId;
  changeRole(modelId, style);
}

void HeroCardShowWidget::changeRole(std::string_view modelId, const HeroCardStyle& style) {
  constexpr float kBelowPanel = 100;
  Node* panel = child("main.panel_hero");
  // The old portrait goes before the new one is made, so a model without a picture leaves the
  // panel empty instead of showing the wrong hero.
  if (Node* old = panel->getChildByTag(kPortraitTag)) old->removeFromParent();
  const Ref<Image> portrait = RoleFactory::createSingleRolePic(modelId, RolePicType::kPortrait);
  if (!portrait) return;
  if (style.notHasHero) portrait->setBrightness(0.45f);
  portrait->setTag(kPortraitTag);
  portrait->setAnchorPoint({0.5f, 0});
  // The anchor is the middle of the lower edge, so the portrait is centred and its lowest 100
  // points hang below the panel.
  portrait->setPosition(panel->getWidth() / 2, -kBelowPanel);
  panel->addChild(portrait);
}

void HeroCardShowWidget::setRare(int rare, bool) {
  ui::putInto(child("main.rarenode"), IconFactory::createRareIcon(rare), 0.55f);
}

void HeroCardShowWidget::setDiImg(bool isQueen) {
  child<Image>("main.dimg")
      ->setPicture(isQueen ? "asset/ui/strengthen/img_card_queen.png" : "asset/ui/strengthen/img_card_hero.png");
}
