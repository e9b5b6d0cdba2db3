#include "qel/assets/roles/AutoChessCard.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

namespace {

constexpr Size kCardSize{180, 250}, kDetailSize{520, 250};
constexpr float kPictureWidth = 164;

const Value& findHero(std::string_view cardId) {
  return ConfigReader::getRecordById("HeroBase",
                                     ConfigReader::getDataByNameIdAndKey("AutoChessLib", cardId, "HeroId").asText());
}

}  // namespace

AutoChessCard::AutoChessCard() : BaseIconWidget(kCardSize) {
  GameStyle::dressWithLayout(this, "asset/ui/common/auto_chess_card");
  setCascade(true);
  _bg = child<Image>("bg");
  _rolePic = child<Image>("role");
  _frame = child<Image>("card_frame");
  _powerBg = child<Image>("power_bg");
  _type = child<Image>("type");
  _sect = child<Image>("sect");
  _name = child<Text>("txt_name");
  _power = child<Text>("txt_power");
  _amount = child<Text>("txt_amount");
}

void AutoChessCard::refresh(const Value& card, const IconStyle& style) {
  BaseIconWidget::refresh(card, style);
  std::string id = card["id"].asText();
  const Value& hero = findHero(id);
  GameStyle::AutoChessCardPic look = GameStyle::getAutoChessCardPic(card["quality"].asInt32(1));
  setBgImg(look.bg);
  setFrameImg(look.frame);
  setPowerBgImg(look.qualityBg);
  _rolePic->setVisible(!hero.isNothing());
  if (hero) {
    _rolePic->setSizeFixed(false);
    _rolePic->setPicture(RoleFactory::createRolePicPath(hero["BattleModel"].text(), RolePicType::kSmallPortrait));
    GameStyle::autoScaleWidgetByWidth(_rolePic, kPictureWidth);
  }
  _name->setString(hero ? Strings::get(hero["Name"].text()) : "");
  const Value& record = ConfigReader::getRecordById("AutoChessLib", id);
  _type->setPicture(GameStyle::getHeroTypePicName(record["Type"].text()));
  _sect->setPicture(GameStyle::getAutoChessSectIconPic(record["SectType"].text()));
  setPowerNum(record["GameCombat"].asInt());
  for (const Ref<Node>& star : child("stars")->getChildren())
    star->setVisible(star->getTag() <= record["Star"].asInt());
  _amount->setString(card["amount"].asInt() > 0 ? StringFormat("x{}", card["amount"].asInt()) : "");
}

void AutoChessCard::setBgImg(std::string_view picture) { _bg->setPicture(picture); }
void AutoChessCard::setFrameImg(std::string_view picture) { _frame->setPicture(picture); }
void AutoChessCard::setPowerBgImg(std::string_view picture) { _powerBg->setPicture(picture); }
void AutoChessCard::setPowerNum(int64_t power) { _power->setString(StringFormat("{}", power)); }
void AutoChessCard::setPowerFontSize(float size) { _power->setFontSize(size); }

void AutoChessCard::setPowerVisible(bool visible) {
  _power->setVisible(visible);
  _powerBg->setVisible(visible);
}

void AutoChessCard::setRolePicMaskOpacity(float opacity) { _rolePic->setBrightness(1 - opacity / 255); }

AutoChessCardAttribute::AutoChessCardAttribute(std::string_view cardId, int quality, const Options& options)
    : BaseIconWidget(kDetailSize) {
  GameStyle::dressWithLayout(this, "asset/ui/common/auto_chess_detail");
  child<Image>("frame")->setPicture(options.bg);
  auto* caption = child<Text>("txt_desc");
  caption->setString(options.desc);
  caption->setLook({.color = options.fontColor, .outline = TextLook::Outline{options.outlineColor, 2}});
  if (cardId.empty()) return;
  Ref<Node> card = RoleFactory::createAutoChessCard(cardId, quality);
  card->setScale(0.8f);
  GameStyle::addToWithAnchorPoint(child("card"), card, 0.5f, 0.5f);
}

void AutoChessCardAttribute::setString(int line, std::string_view text) {
  if (auto* label = child<Text>(StringFormat("String_{}", line))) label->setString(text);
}

void AutoChessCardAttribute::setNum(int line, std::string_view text) {
  if (auto* label = child<Text>(StringFormat("Num_{}", line))) label->setString(text);
}

Ref<AutoChessCard> RoleFactory::createAutoChessCard(std::string_view cardId, int quality, int64_t amount) {
  auto card = make<AutoChessCard>();
  card->refresh(Value::map({{"id", cardId}, {"quality", quality}, {"amount", amount}}));
  return card;
}

Ref<AutoChessCardAttribute> RoleFactory::createAutoChessCardAttribute(std::string_view cardId, int quality,
                                                                      const AutoChessCardAttribute::Options& options) {
  return make<AutoChessCardAttribute>(cardId, quality, options);
}
