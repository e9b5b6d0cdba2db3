#include "qel/gameplay/shared/popups/BeforeAfterMediator.h"

#include "engine/nodes/Actions.h"
#include "engine/nodes/RichText.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/view/TapAnywhere.h"
#include "qel/utils/qelAudio.h"

void BeforeAfterMediator::showContent() {
  constexpr float kSecondsToStand = 0.5f;
  child<Text>("main.txt_title")->setString(_content.title);
  showThing("main.before", _content.before, _content.nameBefore);
  showThing("main.after", _content.after, _content.nameAfter);
  Node *after = child("main.after"), *rows = child("main.rows");
  child("main.arrow")->setVisible(!_content.before.empty());
  if (!_content.before) after->setPosition(child("main.arrow")->getPosition());
  if (!_content.after) GameStyle::resizeWidgetByDeltaHeight(rows, 150);
  fillChangeRows(rows, _content.rows);

  Node* place = child("main.note");
  Ref<RichText> note = GameStyle::createRichText(_content.note, 0, 20, Color::hex(0xffe9a0));
  GameStyle::autoWrapRichText(place, note);

  after->setScale(1.6f);
  after->runAction(act::easeBackOut(act::scaleTo(0.35f, 1)));
  getView()->runAction(
      act::sequence({act::delay(kSecondsToStand), act::call(whileAlive([this] { _isStanding = true; }))}));
  letTapAnywhere(*this);
  qelAudio::play(_content.sound);
}

void BeforeAfterMediator::showThing(std::string_view path, const Ref<Node>& icon, const std::string& name) {
  Node* thing = child(path);
  thing->setVisible(!icon.empty());
  if (icon) thing->child("icon")->addChild(icon);
  thing->child<Text>("txt_name")->setString(name);
}

void BeforeAfterMediator::onTouchMaskLayer() {
  if (_isStanding) close();
}
