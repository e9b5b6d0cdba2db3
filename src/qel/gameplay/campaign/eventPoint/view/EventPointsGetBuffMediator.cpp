#include "qel/gameplay/campaign/eventPoint/view/EventPointsGetBuffMediator.h"

#include "engine/nodes/Actions.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/TapAnywhere.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"
#include "qel/utils/qelAudio.h"

void EventPointsGetBuffMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  letTapAnywhere(*this);
  const auto* skill = develop::SkillPrototype::find(data["skillId"].text());
  if (!skill) return;
  qelAudio::play("Se_Effect_Common_Levelup");
  const Ref<IconWidget> icon = IconFactory::createSkillIcon(Value::map({{"id", data["skillId"]}}));
  icon->setLevelVisible(false);
  icon->setScale(0);
  icon->runAction(act::easeBackOut(act::scaleTo(0.35f, 1.3f)));
  child("main.icon")->addChild(icon);
  setText("main.txt_name", Strings::get(skill->getConfig()["Name"].text()));
  std::string effects;
  for (const std::string& effect : develop::SkillPrototype::getEffectDescs(data["skillId"].text(), 1))
    effects += (effects.empty() ? "" : "\n") + effect;
  setText("main.txt_effect", effects);
}
