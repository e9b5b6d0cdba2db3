#include "qel/gameplay/heroes/growth/potential/HeroPotentialBreakSuccMediator.h"

#include "engine/anim/Clip.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/base/view/TapAnywhere.h"
#include "qel/gameplay/heroes/growth/potential/HeroPotentialList.h"
#include "qel/gameplay/heroes/growth/potential/HeroPotentialSystem.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/utils/qelAudio.h"

void HeroPotentialBreakSuccMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  letTapAnywhere(*this);
  const HeroPotentialList list = _potentialSystem->getPotentialListOj(data["heroId"].text());
  const HeroPotential* potential = list.getPotentialByIndex(data["index"].asInt32());
  if (!potential) return close();

  Node* left = child("main.potentail_panel");
  left->setText("potentail_title", potential->getStageName());
  ui::putInto(left->child("ptpanel"), IconFactory::createPotentialIcon(potential->getIconInfo()));
  left->setText("break_txtname", potential->getSkillName());
  GameStyle::arrangeWidgetsHorizontally({left->child("break_txtPotential"), 6, left->child("break_txtname")});

  Node* skill = child("main.rightnode.skillnode");
  skill->setText("skilllabel", potential->getSkillName());
  ui::putInto(skill->child("skillpanel"),
              IconFactory::createSkillIcon(Value::map({{"id", potential->getBreakSkill()}})), 0.9f);
  ui::writeInto(skill->child("listview"), potential->getSkillDesc(), 20, Color::hex(0xc9c9c9));
  setEnterView();
}

void HeroPotentialBreakSuccMediator::setEnterView() {
  qelAudio::play("Se_Effect_Common_Levelup");
  const Ref<Clip> clip = Clip::create("breakSuc_qiannengtisheng");
  clip->setName("clip");
  clip->setPosition(child("main")->getWidth() / 2, child("main")->getHeight() / 2);
  clip->addEndCallback([shown = clip.get()] { shown->stopAt(static_cast<float>(shown->getTotalFrames())); });
  child("main")->addChild(clip, -1);
  clip->putInSlot("node1", Ref<Node>(child("main.potentail_panel")));
  clip->putInSlot("node2", Ref<Node>(child("main.rightnode")));
}
