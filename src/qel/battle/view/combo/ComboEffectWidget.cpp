#include "qel/battle/view/combo/ComboEffectWidget.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "foundation/Format.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/view/BattleTexts.h"
#include "qel/battle/view/BattleViewContext.h"

namespace {

constexpr float kScale = 0.8f;
constexpr double kEffectSeconds = 2;

}  // namespace

ComboEffectWidget::ComboEffectWidget(Node* node, BattleViewContext* context) : BaseWidget(node), _context(context) {
  node->setScale(kScale);
  _baseX = _targetX = child("bg.comtainer.node")->getPosition().x;
  child("bg")->setVisible(false);
  child("effectNode")->setVisible(false);
}

void ComboEffectWidget::onDispose() {
  if (_hiding) _hiding->stop();
  BaseWidget::onDispose();
}

void ComboEffectWidget::addComboNode(const Value& feature) {
  Ref<Node> node = child("tmplNode1")->clone(), link = child("tmplNode2")->clone();
  const float width = node->getWidth() * node->getScaleX(), step = width + link->getWidth() * link->getScaleX();
  Node* row = child("bg.comtainer.node");
  const float x = static_cast<float>(_features++) * step;
  node->setVisible(true);
  node->setPosition(x, 0);
  row->addChild(node);
  if (_features > 1) {
    link->setVisible(true);
    link->setPosition(x - step / 2, 0);
    row->addChild(link);
  }
  if (feature.isNumber()) {
    Ref<Text> number = BattleTexts::createNumber("zd_nengliangshu", feature.asText(), 28);
    number->setScale(1.2f);
    number->setSkew({0, 10});
    number->setPosition(23, 23);
    node->addChild(number);
  } else if (feature.text() == "B") {
    auto picture = make<Image>("zd_triggeredeffect_bisha.png");
    picture->setContentSize({34, 34});
    picture->setPosition(23, 23);
    node->addChild(picture);
  }
  // The row stays centred. Once it is long, it moves on so that the newest action stays in view.
  row->stopAllActions();
  row->setPosition(_targetX, row->getPosition().y);
  if (_features > 1) _targetX -= _features < 5 ? step / 2 : step;
  row->runAction(act::moveTo(0.1f, {_targetX, row->getPosition().y}));
}

void ComboEffectWidget::clearFeatureList() {
  Node* row = child("bg.comtainer.node");
  row->removeAllChildren();
  row->stopAllActions();
  _features = 0;
  _targetX = _baseX;
  row->setPosition(_baseX, row->getPosition().y);
  child("bg")->setVisible(false);
}

void ComboEffectWidget::setEffect(const ComboEffectRecord& effect) {
  if (effect.wordPic.text().empty()) return;
  if (_hiding) _hiding->stop();
  auto* picture = child<Image>("effectNode");
  picture->setPicture(effect.wordPic.text());
  picture->setVisible(true);
  picture->stopAllActions();
  picture->setScale(0.1f);
  picture->runAction(act::scaleTo(0.1f, 0.65f));
  auto* line = child<Image>("effectNode.line");
  if (!effect.line.text().empty()) line->setPicture(effect.line.text());
  auto* name = child<Text>("effectNode.line.detail");
  name->setString(Strings::get(effect.name.text()));
  line->setContentSize({name->getWidth() + 30, line->getHeight()});
  line->setPosition(picture->getWidth() / 2, static_cast<float>(effect.offset.asNumber()));
  name->setPosition(line->getWidth() / 2, line->getHeight() / 2);
  _hiding = _context->callWithDelay(kEffectSeconds, whileAlive([this] { child("effectNode")->setVisible(false); }));
}

ComboEffectSuccWidget::ComboEffectSuccWidget(Node* node, BattleViewContext*) : BaseWidget(node) {
  _banner = Clip::create("dacheng_wenzitishi", kBattleClips);
  _banner->stop();
  _banner->setVisible(false);
  _banner->addEndCallback([banner = WeakRef<Clip>(_banner)] {
    if (!banner) return;
    banner->stop();
    banner->setVisible(false);
  });
  _banner->addFrameCallback(80, [banner = WeakRef<Clip>(_banner)] {
    if (banner) banner->emptySlot("effect");
  });
  node->addChild(_banner);
}

void ComboEffectSuccWidget::setEffect(const ComboEffectRecord* effect) {
  if (!effect) return;
  _banner->setVisible(true);
  _banner->emptySlot("effect");
  auto text = make<Text>(Strings::get(effect->achieveName.text()), 22);
  text->setTextArea({540, 40});
  text->setAlign(TextAlign::kCenter, TextVerticalAlign::kMiddle);
  text->setShrinkToFit(true);
  text->setAnchorPoint({0.5f, 0.5f});
  _banner->putInSlot("effect", text);
  _banner->playFrom(1);
}
